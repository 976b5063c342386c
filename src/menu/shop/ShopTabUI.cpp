#include "menu/shop/ShopTabUI.h"

#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "data/store/IIapService.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Layout.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/Messages.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/frame/LockedFeature.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/shop/ShopListView.h"
#include "menu/shop/confirm/ShopConfirmPopup.h"
#include "menu/shop/rewards/PurchaseAnimationHandler.h"
#include "menu/shop/sections/BaseSectionItemView.h"
#include "menu/shop/sections/ShopDetailView.h"
#include "menu/shop/sections/ShopSectionView.h"

namespace menu {

REGISTER_COMPONENT(ShopTabUI)

using app::NavigationManager;

namespace {

constexpr double kOnlineWaitSeconds = 10;
constexpr double kSectionWaitSeconds = 3;
constexpr float kScrollSeconds = 0.6f;
constexpr float kPulseScale = 1.2f;
constexpr float kPulseSeconds = 0.2f;
constexpr double kPulseGapSeconds = 0.1;

Task<> WaitUntil(std::function<bool()> condition) {
    co_await Until(condition);
}

bool IsOnline() {
    return app::TimeManager::IsOnline().Value();
}

void Pulse(Ref<Transform> card) {
    TweenUtils::DOKill(card);
    TweenUtils::DOScale(card, kPulseScale, kPulseSeconds).OnComplete(card, [card] {
        TweenUtils::DOScale(card, 1.0f, kPulseSeconds);
    });
}

/// What a switch is set to: off while locked, and afterwards as it was found.
bool LockSwitch(bool locked, bool current, bool& saved) {
    if (locked) saved = current;
    return !locked && saved;
}

} // namespace

void ShopTabUI::OnBound() {
    if (!Instance) Instance = this;
}

void ShopTabUI::OnDestroyed() {
    SetSpinNavigationLocked(false);
}

void ShopTabUI::InitView() {
    const NavigationManager& navigation = *NavigationManager::Instance();
    const Ref<RectTransform> list = RectTransform::Of(shopListView);
    list->SetOffsets(list->OffsetMin() + Vec2(0, navigation.BottomUnsafe()),
                     {list->OffsetMax().x, -(navigation.TopUnsafe() + topOffset)});
    UpdateLockScreen(false);
    Start(BuildWhenOnline());
}

Task<> ShopTabUI::BuildWhenOnline() {
    if (!IsOnline() && !co_await WithTimeout(WaitUntil(IsOnline), kOnlineWaitSeconds)) {
        BetterDebug::Log("shop Init timed out waiting for TimeManager.");
        // A player who reconnects later finds the shop open.
        co_await WaitUntil(IsOnline);
    }
    UpdateLockScreen(true);
    shopListView->InitView();
    detailView->InitView();
}

void ShopTabUI::UpdateLockScreen(bool isOnline) {
    const bool isLocked = CurrentProgression().IsFeatureLocked(FeatureType::ShopTab);
    lockScreenText->SetText(isLocked ? WhyLocked(FeatureType::ShopTab, Messages::WillBeUnlockedAfterPlayingChapter1)
                                     : Localize(Messages::InOrderToUseTheGameShopYouShouldBeOnline));
    lockScreen->SetActive(isLocked || !isOnline);
}

void ShopTabUI::Show(ScreenDataPtr) {
    AppServiceLocator::Require<IIapService>().OnGetAllProducts();
}

void ShopTabUI::ChestsSectionUpdateView() {
    if (const Ref<ShopSectionView> chests = shopListView->FindSection(SectionType::Kits)) chests->UpdateView();
}

void ShopTabUI::ShowConfirmPanel(ShopItemDTO item) {
    NavigationManager::Instance()
        ->ShowPopup<ShopConfirmPopup>(app::UIScreenName::ShopConfirmPanelPopup)
        ->UpdateView(std::move(item));
}

void ShopTabUI::MoveToShop() {
    MoveToShopSection(SectionType::Gem, true);
}

void ShopTabUI::MoveToShopSection(SectionType section, bool playItemPunchAnimation, bool openShopTab) {
    Start(MoveAndForget(section, playItemPunchAnimation, openShopTab));
}

Task<> ShopTabUI::MoveAndForget(SectionType section, bool playItemPunchAnimation, bool openShopTab) {
    co_await MoveToShopSectionAsync(section, playItemPunchAnimation, openShopTab);
}

Task<bool> ShopTabUI::MoveToShopSectionAsync(SectionType targetSection, bool playItemPunchAnimation, bool openShopTab) {
    const int request = ++latestMove;
    try {
        if (openShopTab && BottomMenuUI::IsExist()) BottomMenuUI::Instance()->SwitchToShopTab();
        co_return co_await Move(request, targetSection, playItemPunchAnimation);
    } catch (const std::exception& error) {
        BetterDebug::LogError(
            fmt::format("Error moving to shop section {}: {}", EnumName(targetSection), error.what()));
    }
    co_return false;
}

Task<bool> ShopTabUI::Move(int request, SectionType type, bool playItemPunchAnimation) {
    // Until the list is complete its sections are hidden, and have no place to scroll to.
    const std::function<bool()> isShown = [list = shopListView, type] {
        const Ref<ShopSectionView> found = list->FindSection(type);
        return found && found->Owner()->IsActiveSelf();
    };
    co_await WithTimeout(WaitUntil(isShown), kSectionWaitSeconds);
    const Ref<ShopSectionView> section = shopListView->FindSection(type);
    if (!isShown() || section->SectionItemViews().empty()) co_return false;

    const bool hasArrived = co_await SmoothScrollToItemAsync(request, section->ScrollTarget());
    if (!hasArrived || !playItemPunchAnimation) co_return hasArrived;
    const std::vector<Ref<BaseSectionItemView>> cards = section->SectionItemViews();
    for (const Ref<BaseSectionItemView>& card : cards) {
        if (request != latestMove) co_return false;
        Pulse(card->GetTransform());
        co_await Seconds(kPulseGapSeconds);
    }
    co_return true;
}

Task<bool> ShopTabUI::SmoothScrollToItemAsync(int request, Ref<Transform> target) {
    co_await NextFrame();
    const Ref<ScrollView> scroll = shopListView->ScrollRect();
    Layout::RebuildNow(scroll->Content());
    if (scroll->Content()->Size().y <= scroll->Viewport()->Size().y) co_return request == latestMove;

    const float start = scroll->VerticalNormalizedPosition();
    const float end = scroll->PositionThatCenters(RectTransform::Of(target)).y;
    scroll->StopMovement();
    for (float elapsed = 0; request == latestMove;) {
        elapsed += Time::RealDelta();
        const float t = Clamp01(elapsed / kScrollSeconds);
        scroll->SetVerticalNormalizedPosition(std::lerp(start, end, t * t * (3 - 2 * t)));
        if (t >= 1) co_return true;
        co_await NextFrame();
    }
    co_return false;
}

void ShopTabUI::SetSpinNavigationLocked(bool locked) {
    if (std::exchange(_spinNavigationLocked, locked) == locked) return;
    spinInputBlocker->SetActive(locked);
    const Ref<ScrollView> scroll = shopListView->ScrollRect();
    scroll->StopMovement();
    scroll->SetEnabled(LockSwitch(locked, scroll->IsEnabled(), _shopScrollWasEnabled));

    if (const Ref<MainMenuUIMenu> pager = MainMenuUIMenu::Instance())
        pager->SetScroll(LockSwitch(locked, pager->CanScroll(), _mainMenuScrollWasEnabled));
    if (!NavigationManager::IsExist()) return;
    if (const Ref<BottomMenuUI> bar = BottomMenuUI::Instance())
        bar->SetTabsInteractable(LockSwitch(locked, bar->TabsInteractable(), _tabsWereInteractable));
    if (const Ref<HeaderUI> header = HeaderUI::Find())
        header->SetIntractable(LockSwitch(locked, header->IsIntractable(), _headerWasInteractable));
}

} // namespace menu
