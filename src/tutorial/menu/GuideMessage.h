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
    /// Above the target, or below it and its hand where there is no room.
    void StayClearOf(Ref<RectTransform> target);

private:
    Ref<Text> text;
    Ref<Animator> entrance;
    FIELDS(text, entrance)
};

} // namespace tutorial
