#pragma once

#include "data/enums/ChestType.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
}

namespace app {

/// A chest's picture with its shadow.
class ChestIconView : public Component {
public:
    /// A type without a definition clears the view.
    void UpdateView(ChestType chestType);
    void UpdateView(const Sprite& icon);
    void ClearView();
    Ref<Image> ChestIcon() const { return chestIcon; }

private:
    OptionalRef<Transform> root;
    Ref<Image> chestIcon;
    Ref<Image> chestShadow;
    FIELDS(root, chestIcon, chestShadow)
};

} // namespace app
