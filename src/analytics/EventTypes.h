#pragma once

#include "engine/core/Enum.h"

namespace analytics {

/// The game's standard analytics events. A member's name, as spelled here, is the name that the providers receive.
ENUM(EventTypes, None = 0, ChapterStart = 1, ChapterComplete = 2, ChapterFail = 3, OpenChapterChest = 4,
     OpenShopChest = 5, TutorialStep = 6, ResourceTransaction = 7, InGameTutorial = 8, ChestTutorial = 9,
     FreeGemTutorial = 10, MergeTutorial = 11, MilestoneTutorial = 12, OfflineEarningTutorial = 13,
     SkillUpgradeTutorial = 14, UpgradeCardTutorial = 15, Revive = 16, BoosterUsed = 17, AbilityUsed = 18,
     WaveStart = 19, ButtonClicked = 20, CardRefreshed = 21, ExtraFieldUsed = 22, RoadUsed = 23, MoveUsed = 24,
     SwapUsed = 25, SplashStart = 26, SplashEnd = 27, LevelupCard = 28, UpgradeMainHall = 29, CardMerge = 30,
     CardEquiped = 31, CardUnequiped = 32, ChestReceived = 33, ChestUnclockStart = 34, ChestOpened = 35, Source = 36,
     Sink = 37, TabClicked = 38, PopupShown = 39, RestoreProfile = 40, ChapterAborted = 41, ChapterResume = 42,
     ActiveDeck = 43, DailyQuestReset = 44, WeeklyQuestReset = 45, QuestActivated = 46, QuestCompleted = 47,
     QuestChestCompleted = 48, QuestClaimed = 49, QuestChestClaimed = 50, ShopItemClicked = 51, PurchaseSuccess = 52,
     PurchaseFail = 53, PopupIntract = 54, ApplicationFocusGained = 55, ApplicationFocusLost = 56, ApplicationQuit = 57,
     TutorialFinishMessageButton = 58, AppsflyerSuccess = 59, AppsFlyerFail = 60, MainHallDestruction = 61,
     StatsShared = 62, WaveComplete = 63)

} // namespace analytics
