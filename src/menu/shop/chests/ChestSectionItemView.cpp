#include "menu/shop/chests/ChestSectionItemView.h"

#include "app/NavigationManager.h"
#include "app/rewards/ChestIconView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/store/SubscriptionManager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/Messages.h"
#include "foundation/text/StringHelper.h"
#include "foundation/tween/UIMotion.h"
#include "menu/MainSceneHandler.h"
#include "menu/frame/bars/BadgeView.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/chests/ChestGachaInfo.h"
#include "menu/shop/chests/ShopChest.h"

namespace menu {

REGISTER_COMPONENT(ChestSectionItemView)

namespace {

constexpr float TIMER_CHECK_INTERVAL = 0.5f;
constexpr float kCooldownAlpha = 0.7f;

void ShowChestRewards(const std::string& sku, RewardItems rewards) {
    if (!MainSceneHandler::IsExist()) {
        BetterDebug::LogWarning("[ChestSectionItemView] MainSceneHandler missing. Skipping chest reward popup.");
        return;
    }
    const ShopChestData* look = ShopCatalogue::ChestLook(sku);
    if (!look) {
        BetterDebug::LogWarning("[ChestSectionItemView] Chest data missing for sku '" + sku + "'.");
        return;
    }
    MainSceneHandler::ShowChestRewardView({.rewards = std::move(rewards),
                                           .chestClosedIcon = look->icon,
                                           .chestOpenIcon = look->closedChestIcon,
                                           .action = MainSceneHandler::UpdateDetails});
}

} // namespace

void ChestSectionItemView::InitView() {
    Hide();
    currencyButton->onClick.Subscribe(this, &ChestSectionItemView::OnBuyButtonClicked);
    adButton->onClick.Subscribe(this, &ChestSectionItemView::OnAdButtonClicked);
    infoButton->onClick.Subscribe(this, &ChestSectionItemView::OnInfoButtonClicked);
    SubscriptionManager::OnSubscriptionChanged.Subscribe(this, &ChestSectionItemView::ShowAdIcon);
}

void ChestSectionItemView::OnEnabled() {
    if (sectionItem) Refresh();
}

void ChestSectionItemView::ShowAdIcon() {
    noAdBadge->SetActive(SubscriptionManager::HaveNoAd());
    adImageGo->SetActive(!SubscriptionManager::HaveNoAd());
}

void ChestSectionItemView::UpdateView(const SectionItem& item) {
    BaseSectionItemView::UpdateView(item);
    root->SetActive(true);
    if (const ShopChestData* look = ShopCatalogue::ChestLook(item.sku)) {
        chestIconView->UpdateView(look->icon);
        backgroundImage->SetSprite(look->background);
        backgroundImage->SetColor(look->backgroundColor);
        titleImage->SetColor(look->backgroundColor);
        titleText->SetText(Localize(look->chestName));
        descriptionText->SetText(Localize(look->description));
    }
    Refresh();
}

void ChestSectionItemView::Refresh() {
    UpdateIcon();
    ShowAdIcon();
    HandleTimer();
}

void ChestSectionItemView::HandleTimer() {
    cooldownCheck.Cancel();
    cooldownCheck = Start(CooldownCheckRoutine());
}

void ChestSectionItemView::UpdateIcon() {
    const ShopChest chest(*sectionItem);
    const bool hasKey = chest.Keys() > 0;
    const RewardType key = chest.IsStandard() ? RewardType::SilverKey : RewardType::GoldenKey;
    keyAvailableBadge->UpdateBadge(hasKey ? BadgeType::Alert : BadgeType::None);
    currencyButton->SetMeaning(hasKey ? "key" : "gems");
    buyButtonIcon->SetSprite(ShopCatalogue::RewardIcon(hasKey ? key : RewardType::Gem));
    buytButtonText->SetText(hasKey ? StringHelper::FormatLocalizeNumber(fmt::format("{}/1", chest.Keys()))
                                   : StringHelper::FormatLocalizeNumber(chest.GemCost()));
}

Task<> ChestSectionItemView::CooldownCheckRoutine() {
    const ShopChest chest(*sectionItem);
    ShowAdOption();
    while (!chest.IsAdReady()) {
        SetTimerText(chest.AdCooldownLeft());
        co_await RealSeconds(TIMER_CHECK_INTERVAL);
        if (chest.IsAdReady()) ShowAdOption();
    }
}

void ChestSectionItemView::SetTimerText(TimeSpan left) {
    timeLeftText->SetText(
        app::WithHashParams(Localize(Messages::FreeIn), {StringHelper::GetRemainingTimeString(left)}));
}

void ChestSectionItemView::ShowAdOption() {
    const ShopChest chest(*sectionItem);
    const bool isReady = chest.IsAdReady();
    timeLeftText->SetActive(!isReady);
    adReadyObject->SetActive(isReady);
    adReadyBadgeView->UpdateBadge(isReady ? BadgeType::AlertWithCounter : BadgeType::None, {},
                                  StringHelper::FormatLocalizeNumber(totalAvailableAd));
    adButton->SetInteractable(isReady);
    adButtonGroup->SetAlpha(isReady ? 1 : kCooldownAlpha);
    if (chest.RecordAdReadiness()) ShopFlow::RefreshTabBadges();
}

void ChestSectionItemView::OnBuyButtonClicked() {
    app::PlaySfx(EClipType::StandardBtn);
    const ShopChest chest(*sectionItem);
    if (!chest.CanPay()) {
        ShopTabUI::Instance->MoveToShop();
        return;
    }
    const bool hadKey = chest.Keys() > 0;
    if (const std::optional<RewardItems> rewards = chest.Buy()) ShowChestRewards(chest.Sku(), *rewards);
    UpdateIcon();
    if (hadKey && chest.Keys() == 0) Start(LetPriceBeRead());
}

/// Whoever opens one chest after another may not see that the keys are gone.
Task<> ChestSectionItemView::LetPriceBeRead() {
    co_await Until([] { return !app::NavigationManager::Instance()->IsOpenAnyPopup(); });
    currencyButton->CoolDown(UIMotion::kUnaskedReadDelay);
}

void ChestSectionItemView::OnAdButtonClicked() {
    app::PlaySfx(EClipType::StandardBtn);
    const ShopChest chest(*sectionItem);
    if (!chest.HoldsAnything()) return ShopFlow::ShowMessage(SystemMessagePopupType::NotAvailableAtTheMoment);
    const char* placement = chest.IsStandard() ? ShopChest::STANDARD_CHEST : ShopChest::OPAL_CHEST;
    ShopFlow::WatchAd(placement, [chest, card = Ref<ChestSectionItemView>(this)] { OnAdWatched(chest, card); });
}

void ChestSectionItemView::OnAdWatched(const ShopChest& chest, Ref<ChestSectionItemView> card) {
    ShopFlow::Attempt("[ChestSectionItemView] Failed to complete rewarded chest flow", [&] {
        if (const std::optional<RewardItems> rewards = chest.OpenForAd()) ShowChestRewards(chest.Sku(), *rewards);
        if (card) card->Refresh();
    });
}

void ChestSectionItemView::OnInfoButtonClicked() {
    if (!sectionItem || !chestGachaInfo) return;
    chestGachaInfo->UpdateView(sectionItem->Rewards, false, true);
    app::PlaySfx(EClipType::StandardBtn);
}

} // namespace menu
