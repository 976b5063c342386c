#pragma once

/// The fixed keys of quest counters. They are part of the save format.
namespace data::QuestDataKeyConstants {

inline constexpr const char* Turret = "Turret";
inline constexpr const char* Ability = "Ability";
inline constexpr const char* ChapterChest = "Chapter Chest";
inline constexpr const char* CardLevel = "Card Level";
inline constexpr const char* NewDeck = "New Deck";
inline constexpr const char* PlayCount = "Play Count";
inline constexpr const char* PlayerWin = "Player Win";
inline constexpr const char* PlayerWinEpic = "Player Win Epic";
inline constexpr const char* PlayerWinNormal = "Player Win Normal";
inline constexpr const char* RefreshButton = "Refresh Button";
inline constexpr const char* Login = "Login";
inline constexpr const char* DailyAdChest = "Daily Ad Chest";
inline constexpr const char* CollectAdCoin = "Collect Ad Coin";
inline constexpr const char* OfflineCoin = "Offline Coin";

/// Those under `QuestDataType::UserData`. The content check lets a quest name no other.
inline constexpr const char* kUserData[] = {ChapterChest, CardLevel,     NewDeck,         PlayCount,
                                            PlayerWin,    PlayerWinEpic, PlayerWinNormal, RefreshButton,
                                            Login,        CollectAdCoin, OfflineCoin};

} // namespace data::QuestDataKeyConstants
