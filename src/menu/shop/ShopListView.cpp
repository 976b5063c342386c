#include "menu/shop/ShopListView.h"

#include "data/liveops/OfferResolver.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/config/FeatureFlags.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopFlow.h"
#include "menu/shop/sections/ShopSectionView.h"

namespace menu {

REGISTER_COMPONENT(ShopListView)

namespace {

constexpr size_t kSectionsPerFrame = 5;

const ShopSectionTemplate* FindTemplate(SectionTypes type) {
    return FindBy(ShopCatalogue::Design().shopSectionTemplates, &ShopSectionTemplate::sectionType, type);
}

const ShopSectionTemplate* FindEventTemplate(SectionTypes type) {
    using enum SectionTypes;
    for (const SectionTypes candidate : {type, EventOffer, EventXmas, EventHalloween, ChapterPack}) {
        if (const ShopSectionTemplate* found = FindTemplate(candidate)) return found;
    }
    return nullptr;
}

} // namespace

void ShopListView::InitView() {
    building.Cancel();
    shopSectionList.clear();
    content->DestroyChildren();
    if (const Prefab& adsEntry = ShopCatalogue::Design().adsSectionView) adsEntry.Instantiate(content);
    AddEventSections();
    building = Start(AddConfiguredSections());
}

void ShopListView::AddEventSections() {
    for (const ShopSection& section : OfferResolver::GetShopEventSections()) {
        const ShopSectionTemplate* found = FindEventTemplate(section.SectionType);
        if (found && !section.SectionItems.empty()) AddSection(found->sectionView, section)->UpdateView();
    }
}

Task<> ShopListView::AddConfiguredSections() {
    const std::vector<ShopSection> sections = ShopCatalogue::Design().shopElementLists.shopElements;
    for (size_t i = 0; i < sections.size(); ++i) {
        const ShopSectionTemplate* found = FindTemplate(sections[i].SectionType);
        if (!found) continue;
        AddSection(found->sectionView, sections[i]);
        if (i % kSectionsPerFrame == 0) co_await NextFrame();
    }
    co_await NextFrame();
    UpdateView();
    // The cards have just renewed whatever is free again.
    ShopFlow::RefreshTabBadges();
}

Ref<ShopSectionView> ShopListView::AddSection(const Prefab& sectionTemplate, const ShopSection& section) {
    const auto view = sectionTemplate.InstantiateInactive(content)->GetComponent<ShopSectionView>();
    view->InitView();
    view->SetShopSection(section);
    shopSectionList.push_back(view);
    return view;
}

void ShopListView::UpdateView() {
    for (const Ref<ShopSectionView>& section : shopSectionList) {
        if (section->GetSectionType() == SectionType::HighPowerSupply && !FeatureFlags::HighPowerSupply()) continue;
        section->UpdateView();
    }
}

Ref<ShopSectionView> ShopListView::FindSection(SectionType type) const {
    for (const Ref<ShopSectionView>& section : shopSectionList) {
        if (section->GetSectionType() == type) return section;
    }
    return {};
}

void ShopListView::PlayPunchScaleAnimationOnSections(SectionType type) {
    for (const Ref<ShopSectionView>& section : shopSectionList) {
        if (type == SectionType::None || section->GetSectionType() == type) section->PlayItemPunchSequence();
    }
}

} // namespace menu
