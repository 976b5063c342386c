#include "menu/chests/slots/ChestManager.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/design/rewards/ChestResources.h"
#include "data/quests/QuestDataCollector.h"
#include "data/quests/QuestDataKeyConstants.h"
#include "economy/chests/ChestRewardHelper.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "menu/MainSceneHandler.h"
#include "menu/chests/slots/ChestPanelPopup.h"
#include "menu/chests/slots/ChestRules.h"
#include "menu/chests/slots/ChestView.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/bars/RewardPresentationCoordinator.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/chests/ChestAnalytics.h"

namespace menu {

using app::NavigationManager;
using app::UIScreenName;
namespace {

/// From the presentation's start. Until then the chest is shut.
constexpr float kSecondsToBurst = 0.9f;

void BindPictures(ChestRewardDTO& opening, ChestType chestType) {
    if (const ChestData* chestData = ChestRules::GetChestDataByType(chestType)) {
        opening.chestClosedIcon = chestData->chestIcon;
        opening.chestOpenIcon = chestData->chestOpenIcon;
    } else {
        OrvCrashDebug::LogError(fmt::format("OpenRewardUi missing chestData for chestType={}", chestType));
    }
    OrvCrashDebug::Log(fmt::format("Tutorial chest icon BIND chestType={}, closed={}, open={}", chestType,
                                   OrvCrashDebug::DescribeSprite(opening.chestClosedIcon),
                                   OrvCrashDebug::DescribeSprite(opening.chestOpenIcon)));
}

/// The contents are already the player's, so a popup that fails costs only the show.
void Present(ChestRewardDTO opening, ChestType chestType) {
    const std::string summary = fmt::format("chestType={}, rewardCount={}", chestType, opening.rewards.size());
    OrvCrashDebug::Log("Show reward popup START " + summary);
    try {
        MainSceneHandler::ShowChestRewardView(opening);
    } catch (const std::exception& error) {
        RewardPresentationCoordinator::ReleaseCurrencyPresentations(opening);
        Log::Error(fmt::format("The chest's rewards could not be shown: {}", error.what()));
    }
    OrvCrashDebug::Log("Show reward popup END " + summary);
}

void CountForQuests(ChestType chestType) {
    using data::QuestDataCollector;
    const bool isChapterChest = chestType != ChestType::Tutorial && chestType != ChestType::DailyReward &&
                                chestType != ChestType::DailyRewardGolden;
    if (isChapterChest && QuestDataCollector::GetCurrentCollectionSource() == CollectionSource::Other)
        QuestDataCollector::Report(QuestDataType::UserData, QuestDataKeyConstants::ChapterChest, 1, false);
    QuestDataCollector::Report(QuestDataType::Chest, EnumName(chestType), 1, true);
}

} // namespace

Ref<ChestPanelPopup> ChestManager::OpenPanel() {
    for (const Ref<app::UIPopup>& popup : NavigationManager::Instance()->PopupList()) {
        if (popup && popup->Name() == UIScreenName::ChestPanelPopup) return popup.As<ChestPanelPopup>();
    }
    return {};
}

void ChestManager::ClosePanelView() {
    if (const Ref<ChestPanelPopup> panel = OpenPanel()) panel->Close();
}

void ChestManager::HandleChestClicked(Ref<ChestView> view) {
    const ChestPtr chest = ChestOf(view);
    if (!chest || _openingChests.contains(chest)) return;
    UpdateAllChestViewsAndStates();
    if (view->CurrentState() == ChestViewState::Ready) {
        Start(Discard(OpenRewardUi(chest, ChestOpenType::Time)));
    } else {
        Start(ShowChestPanel(chest));
    }
}

Task<> ChestManager::ShowChestPanel(ChestPtr chest) {
    if (!ChestRules::GetChestDataByType(chest->ChestType)) co_return;
    const std::optional<DataRewardResult> preview = co_await economy::ChestRewardHelper::GetChestRewardResult(*chest);
    if (!preview || !Holds(chest)) co_return;

    const ChestData& chestData = *ChestRules::GetChestDataByType(chest->ChestType);
    const int hours = chest->ChestType == ChestType::Tutorial ? 0 : chestData.unlockTime;
    const ChestViewState state = StateOf(chest);
    const ChestGemCosts costs = CalculateGemCostsForState(state, *chest);
    const ChestPanelDto dto{.Name = chestData.chestName,
                            .ChestChapter = chest->chapterIndex,
                            .Wave = chest->waveIndex + 1,
                            .Rewards = economy::ChestRewardHelper::GetChestRewardData(*preview),
                            .UnlockTime = hours,
                            .OnDeleteChestButtonClicked =
                                WhileAlive(this, [this, chest] { RequestDeleteChestWithAd(chest); }),
                            .CurrentDeleteCount = deletes.Count(),
                            .MaxDeleteCount = DailyChestAllowance::kUsesPerDay,
                            .ChestType = chestData.chestType};
    const ChestPanelBarDto barDto{.CurrentSpeedUpCount = speedUps.Count(),
                                  .MaxSpeedUpCount = DailyChestAllowance::kUsesPerDay,
                                  .TotalUnlockTime = hours,
                                  .CurrentUnlockTime = ChestRules::RemainingTime(*chest, app::TimeManager::UtcNow()),
                                  .CurrentCostInGems = costs.single,
                                  .CurrentCostInGemsBoth = costs.both,
                                  .OnStartUnlockButtonClicked = WhileAlive(this, [this, chest] { StartUnlock(chest); }),
                                  .OnOpenNowButtonClicked =
                                      WhileAlive(this, [this, chest] { Start(OpenChestWithGem(chest)); }),
                                  .OnSpeedUpButtonClicked = WhileAlive(this, [this, chest] { SpeedUpChest(chest); })};

    shownChest = chest;
    NavigationManager::Instance()->ShowPopup<ChestPanelPopup>(UIScreenName::ChestPanelPopup)->Show(dto, barDto, state);
    UpdatePanelTimers();
}

Task<> ChestManager::OpenChestWithGem(ChestPtr chest) {
    if (_isOpeningWithGem || !Holds(chest) || _openingChests.contains(chest)) co_return;
    _isOpeningWithGem = true;
    const Finally done([this] { _isOpeningWithGem = false; });

    const ChestViewState state = StateOf(chest);
    const bool opensBoth = state == ChestViewState::Queued;
    const ChestPtr secondChest = opensBoth ? currentUnlockingChest : nullptr;
    const ChestGemCosts costs = CalculateGemCostsForState(state, *chest);
    const int price = opensBoth ? costs.both : costs.single;
    const int secondPrice = secondChest ? price - ChestRules::FullGemCost(chest->ChestType) : 0;
    if (price > 0 && Hub().GetCurrencyBalance(CurrencyType::Gem) < price) {
        LeadToGems();
        co_return;
    }

    const bool opened = co_await OpenRewardUi(chest, ChestOpenType::Gem, price - secondPrice);
    if (secondChest) co_await OpenRewardUi(secondChest, ChestOpenType::Gem, secondPrice);
    if (!opened) co_return;
    co_await RealSeconds(kSecondsToBurst);
    ShowSuccessToast("_MSG_CHEST_UNLOCK_WITH_GEM");
}

void ChestManager::LeadToGems() {
    if (!BottomMenuUI::Instance()->SwitchToShopTab()) return; // The bar has said why.
    if (ShopTabUI::Instance) ShopTabUI::Instance->MoveToShopSection(SectionType::Gem, true, false);
    ClosePanelView();
}

Task<bool> ChestManager::OpenRewardUi(ChestPtr chest, ChestOpenType openType, int gemPrice) {
    if (!Holds(chest) || !_openingChests.insert(chest).second) co_return false;
    const Finally done([this, chest] { _openingChests.erase(chest); });
    ClosePanelView();

    const ChestType chestType = chest->ChestType;
    const std::string summary = fmt::format("chestType={}, wave={}, chapter={}, openType={}", chestType,
                                            chest->waveIndex, chest->chapterIndex, openType);
    OrvCrashDebug::Log(fmt::format("Tutorial chest open START {}, ratio={}", summary, chest->ratio));

    CurrencyCaptureSession capture = RewardPresentationCoordinator::Instance().BeginCurrencyCapture();
    const std::optional<DataRewardResult> result = co_await economy::ChestRewardHelper::ReceiveChestReward(*chest);
    RemoveChest(chest);
    ChestRewardDTO opening = result ? economy::ChestRewardHelper::GetChestRewardData(*result) : ChestRewardDTO();
    capture.AttachTo(opening);
    // One save holds the contents, the empty slot and the payment.
    if (gemPrice > 0) Hub().DecreaseCurrency(gemPrice, CurrencyType::Gem, SinkSourceReason::OpenChest);
    Hub().SaveProfile();

    OrvCrashDebug::Log(fmt::format("Tutorial chest reward DTO READY chestType={}, rewardCount={}, coinReward={}",
                                   chestType, opening.rewards.size(), result ? result->coinReward : 0));
    BindPictures(opening, chestType);
    Present(std::move(opening), chestType);

    CountForQuests(chestType);
    LogChestOpened(*chest, openType);
    ChestOpened(chest);
    OrvCrashDebug::Log("Tutorial chest open END " + summary);
    co_return true;
}

void ChestManager::ShowSuccessToast(std::string_view key) {
    app::ShowToast(Localize(key), Color::Green());
}

} // namespace menu
