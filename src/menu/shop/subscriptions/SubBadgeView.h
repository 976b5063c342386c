#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Image;
} // namespace engine

namespace menu {

/// Marks an ad button whose ad a subscription spares the player.
class SubBadgeView : public Component {
public:
    void CheckForBadge();
    void SetImageActive(bool active);

    void OnCreated() override;
    void OnEnabled() override { CheckForBadge(); }

private:
    Ref<SceneObject> noAdBadge;
    Ref<Image> badgeImage;
    FIELDS(noAdBadge, badgeImage)
};

} // namespace menu
