#include "battle/ui/results/ReviveUI.h"

#include "analytics/AnalyticManager.h"
#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/flow/savedrun/BattleBilling.h"
#include "battle/flow/waves/WaveManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/store/SubscriptionManager.h"
#include "engine/Application.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "monetization/ads/AdManager.h"
#include "monetization/recording/SmartLookInit.h"

namespace battle {

REGISTER_COMPONENT(ReviveUI)

using analytics::AnalyticManager;
using analytics::EventTypes;
using monetization::SmartLookInit;

namespace {

/// The hall fell three seconds before, but somebody may still be tapping on the board.
constexpr float kFirstTouchDelay = 0.6f;
constexpr int kFirstGemCost = 50;
constexpr int kLaterGemCost = 100;
constexpr float kSecondsBeforeLoss = 1.5f;

std::string ChapterText() {
    const GameManager& game = *GameManager::Instance();
    return game.IsTutorial() ? "-1" : std::to_string(game.CurrentChapter()->season);
}

std::string WaveText() {
    return std::to_string(WaveManager::Instance()->CurrentWaveIndex());
}

void ReportOpening() {
    AnalyticManager::LogEvent(EventTypes::PopupShown,
                              {{"PopupName", "ReviveUI"}, {"Chapter", ChapterText()}, {"wave", WaveText()}});
    SmartLookInit::TrackEvent("RevivePopup");
}

void ReportRevive(ReviveType type) {
    const analytics::AnalyticData data{{"ReviveType", EnumName(type)},
                                       {"Chapter", ChapterText()},
                                       {"wave", WaveText()},
                                       {"GameMode", EnumName(AppData::Instance()->gameMode)}};
    AnalyticManager::LogEvent(EventTypes::Revive, data);
    SmartLookInit::TrackEvent("Revive_Ch" + ChapterText());
    SmartLookInit::TrackEvent("Revive", data);
}

} // namespace

void ReviveUI::InitView() {
    SetActive(false);
}

void ReviveUI::OnCreated() {
    AdReviveButton->onClick.Subscribe(this, &ReviveUI::OnClickReviveWithAd);
    gemReviveButton->onClick.Subscribe(this, &ReviveUI::OnClickReviveWithGem);
    tokenReviveButton->onClick.Subscribe(this, &ReviveUI::OnClickReviveWithToken);
    closeButton->onClick.Subscribe(this, &ReviveUI::OnTimerEnd);
}

void ReviveUI::OnEnabled() {
    SubscriptionManager::OnSubscriptionChanged.Subscribe(this, &ReviveUI::RefreshNoAdBadge);
    RefreshNoAdBadge();
}

void ReviveUI::OnDisabled() {
    SubscriptionManager::OnSubscriptionChanged.Unsubscribe(this);
}

void ReviveUI::RefreshNoAdBadge() {
    noAdBadge->SetActive(SubscriptionManager::HaveNoAd());
}

bool ReviveUI::CanRevive() const {
    return GameManager::Instance()->ReviveCounter < GameManager::ReviveAmount;
}

void ReviveUI::Show() {
    UpdateReviveButtons();
    ReportOpening();
    TweenUtils::DOKill(canvasGroup);
    canvasGroup->SetAlpha(0);
    TweenUtils::DOFade(canvasGroup, 1, UIMotion::EnterDuration(), {.ease = Ease::OutCubic, .useUnscaledTime = true});
    GameManager::Instance()->SetState(GameState::ReviveConfirmation);

    ++opening;
    isTimerRunning = true;
    isPaused = false;
    SetActive(true);
    IgnoreFirstTouches();
    StopAllRoutines();
    StartRoutine(CountDown());
}

/// It comes unasked, and again from under the gem offer, whose close button lies over its own.
void ReviveUI::IgnoreFirstTouches() {
    for (const Ref<Button>& button : {AdReviveButton, gemReviveButton, tokenReviveButton, closeButton})
        button->Rest(kFirstTouchDelay);
}

void ReviveUI::ResumeTimer() {
    isPaused = false;
    IgnoreFirstTouches();
}

bool ReviveUI::IsCovered() const {
    return isPaused || !Application::HasFocus() || app::NavigationManager::Instance()->IsOpenAnyPopup();
}

int ReviveUI::GemCost() const {
    return _gemReviveCounter == 0 ? kFirstGemCost : kLaterGemCost;
}

void ReviveUI::UpdateReviveButtons() {
    const int64_t tokens = Hub().GetCurrencyBalance(CurrencyType::ReviveCoin);
    const bool hasToken = tokens >= ReviveTokenCost;
    gemReviveButton->SetActive(!hasToken);
    gemCounterText->SetText(NumberUtils::FormatAmount(GemCost()));
    gemReviveButton->SetMeaning(gemCounterText->GetText());
    tokenReviveButton->SetActive(hasToken);
    reviveTokenCounterText->SetText(NumberUtils::FormatAmount(static_cast<double>(tokens)) + "/ " +
                                    NumberUtils::FormatAmount(ReviveTokenCost));
    tokenReviveButton->SetMeaning(reviveTokenCounterText->GetText());
    AdReviveButton->SetActive(!isAdShown);
    AdReviveButton->SetInteractable(app::TimeManager::IsOnline().Value());
}

Task<> ReviveUI::CountDown() {
    for (float remaining = reviveTime;;) {
        timerCircle->SetFillAmount(remaining / reviveTime);
        timerText->SetText(StringHelper::CustomToString(remaining, "F0"));
        if (remaining <= 0) break;
        co_await NextFrame();
        if (!IsCovered()) remaining = std::max(0.0f, remaining - Time::Delta(Clock::Seen));
    }
    for (const Ref<Button>& button : {AdReviveButton, tokenReviveButton, gemReviveButton})
        button->SetActive(false);
    TweenUtils::DOFade(canvasGroup, 0, UIMotion::ExitDuration(), {.ease = Ease::InCubic, .useUnscaledTime = true});
    co_await RealSeconds(kSecondsBeforeLoss);
    OnTimerEnd();
}

void ReviveUI::OnTimerEnd() {
    if (!isTimerRunning || GameManager::Instance()->IsMainhallAlive()) return;
    Close();
    GameManager::Instance()->SetState(GameState::Lose);
}

void ReviveUI::OnClickReviveWithAd() {
    BetterDebug::Log("Clicked on Ad Revive");
    StopAllRoutines();
    const auto revive = [this, askedIn = opening] {
        if (!isTimerRunning || askedIn != opening) return;
        isAdShown = true;
        Hide(ReviveType::Ad);
    };
    monetization::AdManager::Instance()->DisplayAd(monetization::AdType::Rewarded, "revive", WhileAlive(this, revive));
}

void ReviveUI::OnClickReviveWithGem() {
    if (Hub().GetCurrencyBalance(CurrencyType::Gem) < GemCost()) {
        OfferGems();
        return;
    }
    BattleBilling::Pay(GemCost(), CurrencyType::Gem, SinkSourceReason::Revive);
    GameUI::Instance()->UpdateHeaderCurrency();
    ++_gemReviveCounter;
    Hide(ReviveType::Gem);
}

void ReviveUI::OfferGems() {
    if (!app::TimeManager::IsOnline().Value()) {
        app::ShowToast(Localize("_MSG_MINI_SHOP_IS_NOT_AVAILABLE"));
        return;
    }
    PauseTimer();
    GameUI::Instance()->ShowMiniShop(WhileAlive(this, [this] { ResumeTimer(); }));
}

void ReviveUI::OnClickReviveWithToken() {
    BattleBilling::Pay(ReviveTokenCost, CurrencyType::ReviveCoin, SinkSourceReason::Revive);
    Hide(ReviveType::Token);
}

void ReviveUI::Hide(ReviveType type) {
    GameManager& game = *GameManager::Instance();
    game.ResetAbilitiesCooldown();
    Close();
    ++game.ReviveCounter;
    game.SetState(GameState::PlayAfterRevive);
    ReportRevive(type);
}

void ReviveUI::Close() {
    isTimerRunning = false;
    SetActive(false);
}

} // namespace battle
