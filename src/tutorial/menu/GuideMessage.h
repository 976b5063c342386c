#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace engine {
class Animator;
class RectTransform;
class Text;
} // namespace engine

namespace tutorial {

/// The line that tells why the hand points somewhere.
class GuideMessage : public Component {
public:
    /// An empty key hides it.
    void Show(std::string_view key);
    /// Below the target and the hand, since what explains a button is usually above it; or else above the target.
    void StayClearOf(Ref<RectTransform> target, Vec2 fingertip, bool isHandAbove);

private:
    Ref<Text> text;
    Ref<Animator> entrance;
    FIELDS(text, entrance)
};

} // namespace tutorial
