#pragma once

#include "data/enums/ShopTypes.h"
#include "foundation/Prelude.h"

namespace engine {
class ScrollView;
}
namespace data {
struct ShopSection;
}

namespace menu {

class ShopSectionView;

/// The shop's scroll list: the ads entry, the sections of running events, then the configured ones.
class ShopListView : public Component {
public:
    /// The configured sections are built over the next few frames, and shown together.
    void InitView();
    /// Shows, hides and rebinds the cards; it creates none.
    void UpdateView();
    const std::vector<Ref<ShopSectionView>>& ShopSectionList() const { return shopSectionList; }
    /// The first of that type, or none.
    Ref<ShopSectionView> FindSection(SectionType type) const;
    Ref<ScrollView> ScrollRect() const { return scrollRect; }
    /// `None` stands for all sections.
    void PlayPunchScaleAnimationOnSections(SectionType type);

private:
    void AddEventSections();
    Task<> AddConfiguredSections();
    Ref<ShopSectionView> AddSection(const Prefab& sectionTemplate, const ShopSection& section);

    Ref<SceneObject> content;
    Ref<ScrollView> scrollRect;
    FIELDS(content, scrollRect)

    std::vector<Ref<ShopSectionView>> shopSectionList;
    TaskHandle building;
};

} // namespace menu
