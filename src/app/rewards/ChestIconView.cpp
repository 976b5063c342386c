/*
 * Puts a chest's sprite on screen, looked up by type or given directly, and switches picture and
 * shadow off together when the sprite is empty.
 */
#include "app/rewards/ChestIconView.h"

#include "data/AppData.h"
#include "data/design/rewards/ChestResources.h"
#include "engine/ui/Image.h"

namespace app {

REGISTER_COMPONENT(ChestIconView)

void ChestIconView::UpdateView(ChestType chestType) {
    if (const ChestData* chest = AppData::Instance()->chestResources->Get(chestType)) {
        UpdateView(chest->chestIcon);
    } else {
        ClearView();
    }
}

void ChestIconView::UpdateView(const Sprite& icon) {
    chestIcon->SetSprite(icon);
    chestIcon->SetEnabled(static_cast<bool>(icon));
    chestShadow->SetEnabled(static_cast<bool>(icon));
}

void ChestIconView::ClearView() {
    UpdateView(Sprite());
    // The scale is reset only here, not when a new icon is set. Without a root, the component's
    // own transform is used.
    const Ref<Transform> scaled = root ? Ref<Transform>(root) : GetTransform();
    scaled->SetLocalScale(Vec3(1));
}

} // namespace app
