#pragma once

#include "foundation/Prelude.h"

namespace battle {

class MiniShopItemView;

/// Offers one gem pack over the battle, to a player whose gems fall short.
class MiniShopUI : public Component {
public:
    void InitView();
    /// `onClose` runs when the panel has closed, after a purchase when the store has answered, or at once when there is
    /// nothing to sell.
    void Show(std::function<void()> onClose = {});

private:
    Ref<SceneObject> root;
    Ref<MiniShopItemView> shopItem;
    std::string shopSku;
    FIELDS(root, shopItem, shopSku)
};

} // namespace battle
