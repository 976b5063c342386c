#include "menu/shop/sections/ShopSectionView.h"

#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "data/liveops/LiveOpsCampaignConfig.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/offers/OfferPurchaseService.h"
#include "menu/shop/sections/BaseSectionItemView.h"

namespace menu {

REGISTER_COMPONENT(ShopSectionView)

namespace {

constexpr int kPacksAhead = 3;
constexpr Vec3 kPunch{0.15f, 0.15f, 0};
constexpr float kPunchSeconds = 0.3f;
constexpr float kPunchGapSeconds = 0.01f;

} // namespace

bool ShopSectionView::IsEventOfferSection(SectionTypes type) {
    using enum SectionTypes;
    return type == EventHalloween || type == EventXmas || type == EventBlackFriday || type == EventOffer;
}

void ShopSectionView::InitView() {
    SetActive(false);
}

void ShopSectionView::SetShopSection(ShopSection section) {
    shopSection = std::move(section);
    for (size_t i = 0; i < shopSection->SectionItems.size(); ++i) {
        const auto card = sectionItemView.Instantiate<BaseSectionItemView>(content);
        card->InitView();
        sectionItemViews.push_back(card);
    }
}

void ShopSectionView::UpdateView() {
    SetActive(shopSection.has_value());
    if (!shopSection) return;
    ShowHeader();
    UpdateCards();
}

void ShopSectionView::ShowHeader() {
    // A campaign may be newer than this build's texts.
    const std::string& title = shopSection->SectionName;
    headerName->SetText(Localize(IsValidTextKey(title) ? title : kEventSectionTitleKey));
}

int ShopSectionView::GetUpdateViewCount() const {
    if (shopSection->SectionType == SectionTypes::ChapterPack)
        return CurrentProgression().lastUnlockedChapter + kPacksAhead;
    return int(shopSection->SectionItems.size());
}

void ShopSectionView::UpdateCards() {
    const bool isChapterPacks = shopSection->SectionType == SectionTypes::ChapterPack;
    const bool sellsEachOnce = isChapterPacks || IsEventOfferSection(shopSection->SectionType);
    const auto& popupPacks = ShopCatalogue::Design().offerPackResources.offerPacksForPopup;
    const int count = std::min({GetUpdateViewCount(), int(sectionItemViews.size()), kMaxCards});
    bool showsPopupPack = false;
    for (int i = 0; i < count; ++i) {
        const SectionItem& item = shopSection->SectionItems[i];
        BaseSectionItemView& card = *sectionItemViews[i];
        if (sellsEachOnce && OfferPurchaseService::IsPurchased(item.sku)) {
            card.Hide();
            continue;
        }
        card.UpdateView(item);
        const bool isPopupPack = isChapterPacks && std::ranges::count(popupPacks, item.sku) > 0;
        if (isPopupPack && std::exchange(showsPopupPack, true)) card.Hide();
    }
    if (sellsEachOnce) OfferPackAvailable();
}

void ShopSectionView::OfferPackAvailable() {
    const auto isShown = [](Ref<BaseSectionItemView> card) { return card->Root()->IsActiveSelf(); };
    if (noOfferPackAvailable) noOfferPackAvailable->SetActive(std::ranges::none_of(sectionItemViews, isShown));
}

Ref<Transform> ShopSectionView::ScrollTarget() const {
    return sectionItemViews.empty() ? GetTransform() : sectionItemViews.front()->GetTransform();
}

Ref<Button> ShopSectionView::FirstShopItemButton() const {
    return sectionItemViews.empty() ? Ref<Button>() : sectionItemViews.front()->GetComponent<Button>();
}

void ShopSectionView::PlayItemPunchSequence() {
    punchSequence.Stop();
    punchSequence = Sequence::Create(this, {.useUnscaledTime = true});
    for (const Ref<BaseSectionItemView>& card : sectionItemViews) {
        if (!card->IsActive()) continue;
        card->GetTransform()->SetLocalScale(Vec3(1));
        punchSequence
            .Chain(TweenUtils::DOPunchScale(card->GetTransform(), kPunch, kPunchSeconds, {.ease = Ease::InOutElastic}))
            .ChainDelay(kPunchGapSeconds);
    }
}

} // namespace menu
