/*
 * Compares the highest level among the owned turrets and abilities with a lifetime quest counter,
 * and reports the difference. The comparison runs once the data hub is there, and again after each
 * card upgrade and each opening of the daily popup. Outside the main menu it does nothing, so
 * upgrades made elsewhere are caught up by a later check.
 */
#include "features/rewards/quests/CardUpgradeChecker.h"

#include "data/CurrentSave.h"
#include "data/quests/QuestDataCollector.h"
#include "features/rewards/login/DailyRewardPopup.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/scene/MyScene.h"

namespace features {
namespace {

constexpr double kStartDelaySeconds = 1;

} // namespace

REGISTER_COMPONENT(CardUpgradeChecker)

Task<> CardUpgradeChecker::Init() {
    // Before the wait, because the day's first popup opens sooner.
    DailyRewardPopup::OndailyRewardOpened.Subscribe(this, CheckMaxLevel);
    bool isReady = false;
    // Tries without end: a failed round takes about 11 seconds, one of delay and up to ten of
    // waiting.
    while (!isReady) {
        co_await Seconds(kStartDelaySeconds);
        isReady = co_await WaitForDataHub();
    }
    BetterDebug::Log("[quest] CardUpgradeChecker datahub ready.");
    // Picks up levels reached before the subscription below exists.
    CheckMaxLevel();
    PlayerInventory::OnCardUpgrade.Subscribe(this, CheckMaxLevel);
    BetterDebug::Log("[quest] Card Upgrade Checker Initialized.", Color::Green());
}

Task<bool> CardUpgradeChecker::WaitForDataHub() {
    BetterDebug::Log("[quest] CardUpgradeChecker waiting for AppData.datahub. timeout={}s", DataHubWaitTimeoutSeconds);
    const double deadline = Time::RealNow() + DataHubWaitTimeoutSeconds;
    co_await Until([deadline] { return FindHub() || Time::RealNow() >= deadline; });
    // The wait ends on either condition, so the hub has to be looked up again to tell success from
    // a timeout.
    if (FindHub()) co_return true;
    BetterDebug::LogWarning(
        fmt::format("[quest] Card Upgrade Checker wait timed out after {}s. Retrying.", DataHubWaitTimeoutSeconds));
    co_return false;
}

void CardUpgradeChecker::CheckMaxLevel() {
    if (MyScene::GetCurrentScene() != SceneType::MainMenu) return;
    int shownLevel = 0;
    // Stored levels start at zero: a card with level 4 is shown as 5. With no cards the result
    // stays 0 and nothing is reported.
    for (const TurretItemPtr& card : CurrentInventory().GetAllPlayerTurrets())
        shownLevel = std::max(shownLevel, card->level + 1);
    for (const AbilityItemPtr& card : CurrentInventory().GetAllPlayerAbilities())
        shownLevel = std::max(shownLevel, card->level + 1);
    // All places, or what was reported on the shop page would be reported again.
    const int counted = QuestDataCollector::GetDataValue(QuestDataType::UserData, QuestDataKeyConstants::CardLevel,
                                                         CollectionSource::All, DataCollectionPeriod::Lifetime);
    // Reports add to the counter, so only the missing part is sent: 7 shown and 5 counted send 2.
    // A lower level leaves the counter as it is.
    if (shownLevel > counted)
        QuestDataCollector::Report(QuestDataType::UserData, QuestDataKeyConstants::CardLevel, shownLevel - counted,
                                   true);
}

} // namespace features
