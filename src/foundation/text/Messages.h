/*
 * Gives names to the texts that screens show, so that code refers to a message by constant and the
 * wording is looked up at run time, as `Figures` does for its units through `Localize`. Values
 * that read as whole English sentences are the fixed texts; the identifier-like ones are keys, and
 * a key must match its table entry to the letter. The constants are plain `const char*`, so `==`
 * between two of them compares addresses and not text.
 */
#pragma once

#include <string>

/// The shared message keys. Most are keys of the localized text table; a few are fixed English texts.
namespace foundation::Messages {

// Deck and cards
inline constexpr const char* NotEnoughCardInDeck = "_MSG_NOT_ENOUGH_CARD_IN_DECK";
inline constexpr const char* NotEnoughAbilityInDeck = "_MSG_NOT_ENOUGH_ABILITY_IN_DECK";
inline constexpr const char* DeckIsFull = "_MSG_DECK_IS_FULL";
inline constexpr const char* LeastAmountOfSkills = "_MSG_LEAST_AMOUNT_OF_SKILLS";
// A separate message from `NotEnoughCardInDeck`, whose key speaks of the deck. The two are not
// interchangeable.
inline constexpr const char* NotEnoughCards = "_MSG_NOT_ENOUGH_CARDS";
inline constexpr const char* SameRarityRequired = "_MSG_SAME_RARITY_REQUIRED";
inline constexpr const char* MaximumRarityReached = "_MSG_MAXIMUM_RARITY_REACHED";
inline constexpr const char* MergeCompleted = "_MSG_MERGE_COMPLETED";
inline constexpr const char* Upgraded = "_MSG_UPGRADED";
inline constexpr const char* DisassembledSuccessfully = "_MSG_DISASSEMBLED_SUCCESSFULLY";
// Turrets and abilities have their own keys for both the minimum and the maximum level, so the
// caller must choose by the kind of card.
inline constexpr const char* ThisTurretHasMinimumLevel = "_MSG_THIS_TURRET_HAS_MINIMUM_LEVEL";
inline constexpr const char* ThisAbilityHasMinimumLevel = "_MSG_THIS_ABILITY_HAS_MINIMUM_LEVEL";
inline constexpr const char* TurretIsAlreadyMaxLevel = "_MSG_TURRET_IS_ALREADY_MAX_LEVEL";
inline constexpr const char* AbilityIsAlreadyMaxLevel = "_MSG_ABILITY_IS_ALREADY_MAX_LEVEL";
// The value is the wording itself, unlike the two maximum-level keys above. Editing it changes
// what the text says, not which entry is looked up.
inline constexpr const char* MaxLevelReached = "You Have Reached Max Level!";
inline constexpr const char* TransferResources = "_MSG_TRANSFER_RESOURCES";
// The three messages for copying, pasting and deleting a deck share the `_EDIT_DECK_` prefix; the
// one for unlocking a deck does not.
inline constexpr const char* DeckCopied = "_EDIT_DECK_COPIED";
inline constexpr const char* DeckPasted = "_EDIT_DECK_PASTED";
inline constexpr const char* DeckDeleted = "_EDIT_DECK_DELETED";
inline constexpr const char* DeckUnlocked = "_DECK_UNLOCKED";
inline constexpr const char* Deck = "_TITLE_DECK";
inline constexpr const char* SelectCardToReplace = "_SELECT_CARD_TO_REPLACE";
inline constexpr const char* CardLevelDivider = "_CARD_LEVEL_DIVIDER";
// The joker prompt has two keys, this one for the title and the next for the question.
inline constexpr const char* UseJokerTitle = "_TITLE_USE_JOKER";
inline constexpr const char* UseJokerQuestion = "_MSG_USE_JOKER";
// From here to `ByLevel` the keys carry no leading underscore and no category such as `_MSG_` or
// `_TITLE_`. They are still matched as they stand, so don't add a prefix for the sake of
// uniformity.
inline constexpr const char* MergeDefaultUpper = "MergeDefaultUpper";
inline constexpr const char* MergeDefaultLower = "MergeDefaultLower";
inline constexpr const char* MaxLevel = "MaxLevel";
// The constant and its key have different names: look for `TowerLevel` in the table.
inline constexpr const char* Lvl = "TowerLevel";
// The three sorting constants say "By" where their keys say "Sort".
inline constexpr const char* ByRarity = "SortRarity";
inline constexpr const char* ByType = "SortType";
inline constexpr const char* ByLevel = "SortLevel";

// Resources and shop
inline constexpr const char* NotEnoughResources = "_MSG_NOT_ENOUGH_RESOURCES";
inline constexpr const char* NotEnoughGems = "_MSG_NOT_ENOUGH_GEMS";
// A fixed English text among keys: the messages for gems, blueprints and greenprints around it go
// through the table.
inline constexpr const char* NotEnoughCoins = "Not enough coins";
inline constexpr const char* NotEnoughBluePrints = "_MSG_NOT_ENOUGH_BLUEPRINTS";
inline constexpr const char* NotEnoughGreenPrints = "_MSG_NOT_ENOUGH_GREENPRINTS";
// The digit at the end belongs to the key and is not a placeholder for an amount.
inline constexpr const char* MissingResources = "_DES_MISSING_RESOURCE2";
// The titles of the two rewards. Here the "p" is small, whereas `NotEnoughBluePrints` and
// `NotEnoughGreenPrints` above have a capital one.
inline constexpr const char* Blueprint = "_TITLE_REWARD_BLUEPRINT";
inline constexpr const char* Greenprint = "_TITLE_REWARD_GREENPRINT";
inline constexpr const char* AlreadyBought = "_MSG_ALREADY_BOUGHT";
inline constexpr const char* PurchaseFailedPleaseTryAgain = "_MSG_PURCHASE_FAILED_PLEASE_TRY_AGAIN";
inline constexpr const char* ProductNotAvailable = "_MSG_PRODUCT_NOT_AVAILABLE";
inline constexpr const char* MiniShopIsNotAvailable = "_MSG_MINI_SHOP_IS_NOT_AVAILABLE";
inline constexpr const char* ShopIsNotAvailableAtTheMoment = "_MSG_SHOP_IS_NOT_AVAILABLE_AT_THE_MOMENT";
inline constexpr const char* NotAvailableAtTheMoment = "_MSG_NOT_AVAILABLE_AT_THE_MOMENT";
inline constexpr const char* InOrderToUseTheGameShopYouShouldBeOnline =
    "_MSG_IN_ORDER_TO_USE_THE_GAME_SHOP_YOU_SHOULD_BE_ONLINE";
inline constexpr const char* BuyAll = "_BUY_ALL";
inline constexpr const char* OpenAmount = "_OPEN_AMOUNT";
inline constexpr const char* HighPowerGuaranteeDescription = "_DES_SHOP_HIGH_POWER_GURANTEE";
inline constexpr const char* EndsIn = "_ENDS_IN";
inline constexpr const char* LoadingAdFailedPleaseTryAgain = "_MSG_LOADING_AD_FAILED_PLEASE_TRY_AGAIN";

// Chests and timers
inline constexpr const char* ChestSlotsAreFull = "_MSG_CHEST_SLOTS_ARE_FULL";
// Another fixed English text; the other chest messages in this group are keys.
inline constexpr const char* UnlockReadyChestFirst = "Unlock Ready Chest First!";
inline constexpr const char* NotTimeYet = "_MSG_NOT_TIME_YET";
inline constexpr const char* ChestRemoved = "_MSG_CHEST_REMOVED";
inline constexpr const char* ChestSpeedUp = "_MSG_CHEST_SPEED_UP";
inline constexpr const char* ChestUnlockWithGem = "_MSG_CHEST_UNLOCK_WITH_GEM";
// Shares the `_TIMER_` prefix with the units below but is not one of them, and `Figures::Duration`
// does not use it.
inline constexpr const char* FreeIn = "_TIMER_CHEST_REMAIN";
// `Figures::Duration` writes the localized text of these four keys straight after a number and a
// non-breaking space. Their entries should therefore hold the bare unit, such as the "d" and "h"
// of "2 d 5 h".
inline constexpr const char* TimerDay = "_TIMER_DAY";
inline constexpr const char* TimerHour = "_TIMER_HOUR";
inline constexpr const char* TimerMinute = "_TIMER_MINUTE";
inline constexpr const char* TimerSecond = "_TIMER_SECOND";
inline constexpr const char* MaximumHoursEarnings = "_MSG_MAXIMUM_HOURS_EARNINGS";

// Locks and progress
inline constexpr const char* ComingSoon = "_MSG_COMING_SOON";
// Two similar conditions with separate keys: this one speaks of playing chapter 1, the next of
// completing it. Choose the one that matches the check made by the caller.
inline constexpr const char* WillBeUnlockedAfterPlayingChapter1 = "_MSG_WILL_BE_UNLOCKED_AFTER_PLAYING_CHAPTER1";
inline constexpr const char* WillBeUnlockedAfterCompletingChapter1 = "_MSG_WILL_BE_UNLOCKED_AFTER_COMPLETING_CHAPTER1";
// In this text and the next the chapter number is part of the wording. Moving the unlock to
// another chapter means editing the text as well.
inline constexpr const char* ShopTabIsLocked = "Complete Chapter 1 To Unlock!";
inline constexpr const char* SkillTabIsLocked = "Complete Chapter 2 To Unlock!";
inline constexpr const char* UnlockPreviousChaptersFirst = "_MSG_UNLOCK_PREVIOUS_CHAPTERS_FIRST";
// This key and the next each name one particular chapter. For a number known only at run time, use
// `GetUnlockAtChapter`.
inline constexpr const char* FinishChapterThree = "_MSG_FINISH_CHAPTER_THREE";
inline constexpr const char* UnlocksAtChapter30 = "_MSG_UNLOCKS_AT_CHAPTER30";
// The default key of `GetUnlockAtChapter`, which takes the chapter number. The key itself says
// `COMPLETE_CHAPTER`.
inline constexpr const char* UnlockAtChapter = "_MSG_COMPLETE_CHAPTER";
inline constexpr const char* Locked = "_LOCKED";
inline constexpr const char* ReachedLevel = "_REACHED_LEVEL";

// Connection, saves and app
inline constexpr const char* PlayerIsOffline = "_MSG_PLAYER_IS_OFFLINE";
inline constexpr const char* InternetConnectionRequired = "_MSG_INTERNET_CONNECTION_REQUIRED";
inline constexpr const char* RecommendWiFi = "_MSG_RECOMMEND_WIFI";
inline constexpr const char* UpdateTheGame = "_MSG_UPDATE_THE_GAME";
inline constexpr const char* ExitGameConfirmation = "_MSG_EXIT_GAME_CONFIRMATION";
inline constexpr const char* IncorrectInput = "_MSG_INCORRECT_INPUT";
inline constexpr const char* InvalidLevel = "_MSG_INVALID_LEVEL";
// A fixed English text, although the other message about corrupted saves, just below, is a key.
inline constexpr const char* LocalSaveDataWasCorruptedSaveDataLoadedFromServer =
    "Local save data was corrupted, save data loaded from server.";
inline constexpr const char* DataHasBeenCorruptedYourGameSavesWillBeResetToANewGame =
    "_MSG_DATA_HAS_BEEN_CORRUPTED_YOUR_GAME_SAVES_WILL_BE_RESET_TO_A_NEW_GAME";
inline constexpr const char* PreviousGameFound = "_TITLE_PRV_GAME_FOUND";

// Battle
inline constexpr const char* SinglePath = "SinglePath";
inline constexpr const char* DualPath = "DualPath";
inline constexpr const char* Path = "Path";
inline constexpr const char* Troops = "Troops";
inline constexpr const char* Bosses = "Bosses";
inline constexpr const char* WaveIncoming = "WaveIncoming";
inline constexpr const char* BossIncoming = "BossIncoming";
inline constexpr const char* CantPlaceHere = "_MSG_CANT_PLACE_HERE";
inline constexpr const char* DoYouWantToDeleteThisTower = "_MSG_DO_YOU_WANT_TO_DELETE_THIS_TOWER";
// Carries no category in its key, as does `WeakAgainst`, while the total damage and class type are
// titles.
inline constexpr const char* NoDamage = "_NO_DAMAGE";
inline constexpr const char* TotalDamage = "_TITLE_TOTAL_DAMAGE";
inline constexpr const char* WeakAgainst = "_WEAK_AGAINST";
inline constexpr const char* ClassType = "_TITLE_CLASS_TYPE";

// Announcements and profile
inline constexpr const char* NewChapter = "_TITLE_NEW_CHAP_ANNOUNCE";
// The announcement keys follow one pattern, `_TITLE_NEW_..._ANNOUNCE`, with the kind of thing
// announced in the middle.
inline constexpr const char* NewEnemy = "_TITLE_NEW_ENEMY_ANNOUNCE";
inline constexpr const char* NewBoss = "_TITLE_NEW_BOSS_ANNOUNCE";
inline constexpr const char* NewCard = "_TITLE_NEW_CARD_ANNOUNCE";
inline constexpr const char* MostPlayedChapter = "_MOST_PLAYED_CHAPTER";
inline constexpr const char* UnlockedHeroes = "_UNLOCKED_HEROES";
inline constexpr const char* UnlockedAbilities = "_UNLOCKED_ABILITIES";
inline constexpr const char* UnlockedTurrets = "_UNLOCKED_TURRETS";

// Battle tutorial steps
inline constexpr const char* TapToSelectCard = "_TUT_STEP_0";
// The step numbers are parts of the keys and not a range to count through: 5, 7, 9 and 10 have no
// constant here.
inline constexpr const char* DragToPlace = "_TUT_STEP_1";
inline constexpr const char* TapToPlace = "_TUT_STEP_2";
// Step 3 has two wordings, this one for calling a wave with two taps and the next for a single
// tap.
inline constexpr const char* TapTwiceToCallWave = "_TUT_STEP_3";
inline constexpr const char* TapToCallWave = "_TUT_STEP_3_SINGLE_TAP";
inline constexpr const char* TapToSelectRoad = "_TUT_STEP_4";
inline constexpr const char* TapToRotate = "_TUT_STEP_6";
inline constexpr const char* SelectExtraField = "_TUT_STEP_8";
inline constexpr const char* TapToUpgrade = "_TUT_STEP_11";
inline constexpr const char* TapToUseSkill = "_TUT_STEP_12";
inline constexpr const char* SelectRoadForBombRain = "_TUT_STEP_13";

/// The localized "complete chapter N" message.
std::string GetUnlockAtChapter(int chapterNumber, std::string_view key = UnlockAtChapter);

} // namespace foundation::Messages
