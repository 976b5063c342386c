#pragma once

#include "foundation/Prelude.h"

namespace app {

/// How a screen is placed.
ENUM(UIScreenType, None = 0, Menu = 1, Popup = 2)

/// How a popup enters the popup list: over a hidden previous top, behind all others, or over a visible previous top.
ENUM(PopupMode, ForceShow = 0, Queue = 1, Stack = 2)

/// Screen ids. The template of a screen is the one that carries its id as its name.
ENUM(UIScreenName, None = 0, MainMenu = 1, ChapterSelectMenu = 2, TurretMergeTabMenu = 3, SkillMergeTabMenu = 4,
     MergeResultPopup = 5, ShopRedirector = 6, SeasonPassMenu = 7, HighPowerWishlistMenu = 8, Splash = 500,
     SettingPopup = 1000, ShopChestRewardsPopup = 1001, OfferPackPopup = 1002, RatePopup = 1004, ChestPanelPopup = 1005,
     ErrorViewPopup = 1006, ConfirmPopup = 1007, TransferPopup = 1008, HintPopup = 1009, YesNoPopup = 1010,
     RewardPreviewPopup = 1011, NewUpdatePopup = 1012, UpdateInfoPopup = 1013, SubscriptionPopup = 1014,
     OfflineEarningPopup = 1015, LuckySpinnerPopup = 1016, ShopConfirmPanelPopup = 1017, ElementViewPopup = 1018,
     AnnouncementPopup = 1019, DisassembleTurretPopUp = 1020, DisassembleAbilityPopUp = 1021, TurretInfoPopUp = 1022,
     AbilityInfoPopUp = 1023, ConfirmationPopup2 = 1024, DailyRewardPopup = 1025, DailyRewardResult = 1026,
     ChapterPreviewPopUp = 1027, LanguagePopup = 1028, DeckSlotUnlockPopUp = 1029, PlayerProfilePopUp = 1030,
     ChangeNamePopup = 1031, DamageStatsPopup = 1032, AdSectionPopup = 1033, GuidePopup = 1034, EnemyInfoPopup = 1035,
     BossInfoPopup = 1036, RemoveChestConfirmationPopup = 1037, SeasonPassStepUpPopup = 1038,
     SeasonPassStartPopup = 1039, SeasonPassEndPopup = 1040, SeasonPassOfferPopup = 1041, MiniMidiMaxiPopup = 1042,
     JokerUpgradePopUp = 1043, MergeTabGuideView = 1044, SystemMessagePopup = 1045)

} // namespace app
