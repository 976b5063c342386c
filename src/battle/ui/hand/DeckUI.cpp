#include "battle/ui/hand/DeckUI.h"

#include "analytics/AnalyticManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/flow/InGameDataCollector.h"
#include "battle/flow/savedrun/BattleBilling.h"
#include "battle/ui/hand/DeckItemView.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "engine/core/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/StringHelper.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace battle {

using analytics::AnalyticManager;

namespace {

/// In gems, by the refreshes made so far; the last holds from then on.
constexpr std::array kRefreshCosts{0, 20, 50, 100};
constexpr float kRefreshShownX = -360;
constexpr float kRefreshHiddenX = -800;
/// Nobody has read three cards in less.
constexpr float kUnreadSeconds = 0.6f;

void LogCardRefreshed(const std::string& cost) {
    AnalyticManager::LogCrash(fmt::format("{} CardRefreshed breadcrumb cost={}, frame={}, timeScale={}",
                                          GameManager::StackDebugPrefix, cost, Time::Frame(), Time::Scale()));
    AnalyticManager::LogEvent(analytics::EventTypes::CardRefreshed, {{"cost", cost}});
}

} // namespace

REGISTER_COMPONENT(DeckUI)

void DeckUI::InitView() {
    if (dock) dockRestY = dock->AnchoredPosition().y;
    Hide();
    btnRefresh->onClick.Unsubscribe(this);
    btnRefresh->onClick.Subscribe(this, &DeckUI::OnRefreshButtonClicked);
    GameManager::Instance()->cardRefreshCount.onChange.Subscribe(this, &DeckUI::SetCostNumber);
    SetCostNumber();
}

void DeckUI::UpdateView(std::vector<std::shared_ptr<BaseItemData>> cardItems) {
    cardItemsData = std::move(cardItems);
    if (cardItemsData.size() > deckItems.size()) cardItemsData.resize(deckItems.size());
    for (size_t i = 0; i < cardItemsData.size(); ++i) {
        deckItems[i]->InitView();
        deckItems[i]->UpdateView(cardItemsData[i]);
    }
    // Entering the mode shows the hand.
    GameManager::Instance()->ChangeUIState(GameUIState::SelectCardState);
    arrival.Cancel();
    arrival = Start(IgnoreFirstTouches());
}

/// The hand comes unasked, and may slide under a finger that is after an ability.
Task<> DeckUI::IgnoreFirstTouches() {
    const Ref<CanvasGroup> hand = GetComponent<CanvasGroup>();
    hand->SetInteractable(false);
    co_await Seconds(kUnreadSeconds, Clock::Seen);
    hand->SetInteractable(true);
}

void DeckUI::Show() {
    SetActive(true);
    btnRefresh->SetInteractable(true);
    SlideControls(true);
    imageBackground->SetActive(true);
    backgroundFade.Stop();
    backgroundFade = TweenUtils::DOFade(imageBackground, 1, UIMotion::EnterDuration(),
                                        {.ease = Ease::OutCubic, .useUnscaledTime = true});

    for (size_t i = 0; i < deckItems.size(); ++i) {
        const bool isOffered = i < cardItemsData.size();
        deckItems[i]->ButtonItem()->SetInteractable(isOffered);
        deckItems[i]->SetActive(isOffered);
        if (isOffered) deckItems[i]->Show();
    }
    SetCostNumber();
}

void DeckUI::Hide() {
    btnRefresh->SetInteractable(false);
    SlideControls(false);
    backgroundFade.Stop();
    backgroundFade = TweenUtils::DOFade(imageBackground, 0, UIMotion::ExitDuration(),
                                        {.ease = Ease::InCubic, .useUnscaledTime = true});
    backgroundFade.OnComplete(this, [this] { imageBackground->SetActive(false); });

    for (const Ref<DeckItemView>& card : deckItems) {
        card->ButtonItem()->SetInteractable(false);
        card->Hide();
    }
}

void DeckUI::SlideControls(bool handIsUp) {
    const TweenOptions motion{.ease = handIsUp ? Ease::OutCubic : Ease::InCubic, .useUnscaledTime = true};
    const float duration = UIMotion::MoveDuration();
    for (const Tween& running : {refreshSlide, dockSlide, dockShrink, boosterSlide})
        running.Stop();
    refreshSlide = TweenUtils::DOLocalMoveX(btnRefresh->GetTransform(), handIsUp ? kRefreshShownX : kRefreshHiddenX,
                                            duration, motion);
    if (itemDock) itemDock->SetAnchoredPosition(handIsUp ? itemDockShift : Vec2(0));
    if (boosterDock)
        boosterSlide = TweenUtils::DOAnchorPosY(boosterDock, handIsUp ? boosterDockLift : 0, duration, motion);
    if (banner) {
        bannerFade.Stop();
        bannerFade = TweenUtils::DOFade(banner, handIsUp ? 0 : 1, UIMotion::ExitDuration(), {.useUnscaledTime = true});
    }
    if (!dock) return;
    dockSlide = TweenUtils::DOAnchorPosY(dock, dockRestY + (handIsUp ? dockLift : 0), duration, motion);
    dockShrink = TweenUtils::DOScale(dock, handIsUp ? dockScale : 1, duration, motion);
}

int DeckUI::RefreshCount() const {
    return GameManager::Instance()->cardRefreshCount.Value();
}

void DeckUI::SetRefreshCount(int count) {
    GameManager::Instance()->cardRefreshCount.SetValue(count);
}

int DeckUI::CalculateRefreshCost() const {
    return kRefreshCosts[std::min(static_cast<size_t>(RefreshCount()), kRefreshCosts.size() - 1)];
}

void DeckUI::SetCostNumber() {
    const int cost = CalculateRefreshCost();
    gemNumber->SetText(cost == 0 ? Localize("Free!") : StringHelper::FormatLocalizeNumber(cost));
    FreeView->SetActive(cost == 0);
    currencyView->SetActive(cost != 0);
    btnRefresh->SetMeaning(std::to_string(RefreshCount()));
}

void DeckUI::OnRefreshButtonClicked() {
    app::PlaySfx(EClipType::BottonPositive);
    const int cost = CalculateRefreshCost();
    if (Hub().GetCurrencyBalance(CurrencyType::Gem) < cost) {
        GameUI::Instance()->ShowMiniShop();
        LogCardRefreshed("out of gems");
        return;
    }
    BattleBilling::Pay(cost, CurrencyType::Gem, SinkSourceReason::RefreshDeck);
    GameManager::Instance()->RefreshCards();
    SetRefreshCount(RefreshCount() + 1);
    if (cost == 0) btnRefresh->CoolDown(UIMotion::kUnaskedReadDelay);
    GameUI::Instance()->UpdateHeaderCurrency();
    LogCardRefreshed(std::to_string(cost));
    if (const auto quests = InGameDataCollector::Instance()) quests->CollectUseRefreshButton();
    Hub().SaveProfile();
}

} // namespace battle
