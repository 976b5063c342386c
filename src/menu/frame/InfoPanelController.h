#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"

namespace engine {
class CanvasGroup;
} // namespace engine

namespace menu {

/// A panel that fades and scales in and out, and closes by itself at a touch beside it, or when it is moved, as by a
/// scroll of its page.
/// A request that comes while it animates is ignored.
class InfoPanelController : public Component {
public:
    void TogglePopup();
    void Show();
    void Hide();
    void OnFrame() override;

private:
    bool IsTouchedBeside() const;
    Sequence Animate(float alpha, float scale, Ease scaleEase);

    Ref<SceneObject> root;
    float positionThreshold = 0.1f;
    Ref<CanvasGroup> canvasGroup;
    float animationDuration = 0.3f;
    float scaleIn = 1;
    float scaleOut = 0.8f;
    FIELDS(root, positionThreshold, canvasGroup, animationDuration, scaleIn, scaleOut)

    Sequence currentSequence;
    Vec3 initialWorldPosition{0};
};

} // namespace menu
