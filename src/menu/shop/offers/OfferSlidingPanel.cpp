#include "menu/shop/offers/OfferSlidingPanel.h"

#include "app/NavigationManager.h"
#include "data/CurrentSave.h"
#include "data/enums/FeatureType.h"
#include "data/liveops/OfferPackCategoryService.h"
#include "data/liveops/OfferResolver.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserAccount.h"
#include "engine/input/Input.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/shop/offers/EventButton.h"
#include "menu/shop/offers/OfferButton.h"

namespace menu {
namespace {

constexpr float kDimmerAlpha = 0.95f;

bool IsShown(Ref<OfferButton> button) {
    return button->Owner()->IsActiveSelf();
}

} // namespace

REGISTER_COMPONENT(OfferSlidingPanel)

void OfferSlidingPanel::OnCreated() {
    mainButton->onClick.Subscribe(this, &OfferSlidingPanel::TogglePanel);
    backgroundButton->onClick.Subscribe(this, &OfferSlidingPanel::TogglePanel);
    for (const Ref<OfferButton>& button : offerButtons)
        button->onOpened.Subscribe(this, &OfferSlidingPanel::UpdateView);
    UpdateView();
}

void OfferSlidingPanel::UpdateView() {
    for (const Ref<OfferButton>& button : offerButtons)
        button->SetActive(false);

    std::vector<std::string> listed;
    const auto& categories = AppServiceLocator::Require<OfferPackCategoryService>();
    for (const auto& offer : categories.GetCategories(CurrentProgression(), CurrentAccount().boughtChapterPacks)) {
        listed.push_back(offer.Sku());
        AddOffer(offer.Sku(), offer.Category.icon);
    }
    for (const std::string& sku : OfferResolver::GetBattleSidePanelOfferSkus()) {
        if (sku.empty() || std::ranges::count(listed, sku) > 0) continue;
        listed.push_back(sku);
        AddOffer(sku, {});
    }
    mainButton->SetActive(std::ranges::any_of(offerButtons, IsShown) &&
                          !CurrentProgression().IsFeatureLocked(FeatureType::ShopTab));
    eventButton->RefreshBadge();
}

void OfferSlidingPanel::AddOffer(const std::string& sku, const Sprite& icon) {
    const auto unused = std::ranges::find_if_not(offerButtons, IsShown);
    if (unused != offerButtons.end()) (*unused)->UpdateView(sku, icon);
}

bool OfferSlidingPanel::HasUnseenOffers() const {
    return std::ranges::any_of(offerButtons,
                               [](Ref<OfferButton> button) { return IsShown(button) && button->IsBadgeEnabled(); });
}

void OfferSlidingPanel::TogglePanel() {
    if (_isTransitioning) return;
    HeaderUI::Find()->BringToNormal();
    HeaderUI::Find()->SetIntractable(true);
    UpdateView();
    if (IsOpen()) return FinalizeClosed();
    StartRoutine(Open());
}

Task<> OfferSlidingPanel::Open() {
    MainMenuUIMenu::Instance()->SetScroll(false);
    offerSlidingPanel->SetActive(true);
    eventButton->SetBadgeSuppressed(true);
    _isTransitioning = true;

    const Ref<Image> dimmer = backgroundButton->GetImage();
    buttonPanel->SetAnchoredPosition({-moveDistance, buttonPanel->AnchoredPosition().y});
    TweenUtils::DOFade(dimmer, 0, 0);
    motion = TweenUtils::DOFade(dimmer, kDimmerAlpha, fadeInDuration, {.ease = openingEase});
    co_await WaitFor(motion);
    motion = TweenUtils::DOAnchorPosX(buttonPanel, 0, slideDuration, {.ease = openingEase});
    co_await WaitFor(motion);
    _isTransitioning = false;
}

Tween OfferSlidingPanel::SlideOut() {
    return TweenUtils::DOAnchorPosX(buttonPanel, -moveDistance, slideDuration, {.ease = closingEase});
}

Tween OfferSlidingPanel::FadeOut() {
    return TweenUtils::DOFade(backgroundButton->GetImage(), 0, fadeInDuration, {.ease = closingEase});
}

void OfferSlidingPanel::FinalizeClosed() {
    _isTransitioning = false;
    motion.Stop();
    if (const auto pager = MainMenuUIMenu::Instance()) pager->SetScroll(true);
    offerSlidingPanel->SetActive(false);
    eventButton->SetBadgeSuppressed(false);
}

void OfferSlidingPanel::OnFrame() {
    if (!IsOpen() || !Input::PointerPressed() || app::NavigationManager::Instance()->IsOpenAnyPopup()) return;
    if (RectTransform::Of(mainButton)->ContainsScreenPoint(Input::PointerPosition())) TogglePanel();
}

void OfferSlidingPanel::OnDisabled() {
    if (offerSlidingPanel && eventButton && IsOpen()) FinalizeClosed();
}

} // namespace menu
