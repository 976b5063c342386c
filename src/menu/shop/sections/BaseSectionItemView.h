#pragma once

#include "data/design/shop/ShopSection.h"
#include "foundation/Prelude.h"

namespace menu {

/// The base of every card in a shop section.
class BaseSectionItemView : public Component {
public:
    /// Once, when the section has created the card.
    virtual void InitView() {}
    /// On every refresh of the shop.
    virtual void UpdateView(const SectionItem& item) { sectionItem = item; }
    virtual void Hide() { root->SetActive(false); }
    Ref<SceneObject> Root() const { return root; }

protected:
    Ref<SceneObject> root;
    FIELDS(root)

    std::optional<SectionItem> sectionItem;
};

} // namespace menu
