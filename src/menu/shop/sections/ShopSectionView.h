#pragma once

#include "data/design/shop/ShopSection.h"
#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

class BaseSectionItemView;

/// One section of the shop list: a header over one card for each configured item.
class ShopSectionView : public Component {
public:
    /// No section refreshes more cards than this.
    static constexpr int kMaxCards = 17;

    static bool IsEventOfferSection(SectionTypes type);

    virtual void InitView();
    virtual void UpdateView();
    /// Creates the cards; it is called once.
    void SetShopSection(ShopSection section);

    SectionType GetSectionType() const { return sectionType; }
    const std::vector<Ref<BaseSectionItemView>>& SectionItemViews() const { return sectionItemViews; }
    int GetUpdateViewCount() const;
    Ref<Transform> ScrollTarget() const;
    Ref<Button> FirstShopItemButton() const;
    void PlayItemPunchSequence();

protected:
    void ShowHeader();

    SectionType sectionType = SectionType::None;
    Ref<SceneObject> content;
    Prefab sectionItemView;
    OptionalRef<SceneObject> noOfferPackAvailable;
    Ref<Text> headerName;
    FIELDS(sectionType, content, sectionItemView, noOfferPackAvailable, headerName)

    std::optional<ShopSection> shopSection;
    std::vector<Ref<BaseSectionItemView>> sectionItemViews;

private:
    void UpdateCards();
    void OfferPackAvailable();

    Sequence punchSequence;
};

} // namespace menu
