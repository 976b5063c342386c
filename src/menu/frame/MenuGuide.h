#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace engine {
class Button;
class RectTransform;
} // namespace engine

namespace menu {

/// Who may lead a player through the menu, as far as the menu must know. The tutorial does it.
class MenuGuide : public SceneSingleton<MenuGuide> {
public:
    virtual void HoldMenuIfTutorialPending() = 0;
    /// `onFinishTask` runs once no further tutorial can.
    virtual void Init(std::function<void()> onFinishTask) = 0;
    virtual bool IsTutorialActive() const = 0;
    /// Whether a tutorial has started since the menu opened.
    virtual bool HasGuided() const = 0;
    /// Whether a tutorial waits for a tap on it, on something in it, or on something around it.
    virtual bool IsAllowedTarget(Ref<RectTransform> rect) const = 0;
    /// Shows the hand over a button, and leaves everything else usable.
    virtual void PointAt(Ref<Button> button) = 0;
};

} // namespace menu
