#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class Text;
}

namespace app {

/// The short message banner. There is no queue: a new message replaces the one that is showing.
class ToastView : public Component {
public:
    void InitView();
    /// The message is shown as it is; a colour of all zeros stands for white.
    Sequence UpdateView(const std::string& message, Color color, bool playSfx);

private:
    void ResetPose();

    Ref<Transform> root;
    Ref<Text> text;
    Vec3 defaultPosition{0};
    float yOffset = 1;
    Ease ease = Ease::OutQuart;
    float moveDuration = UIMotion::MoveDuration();
    float idleDuration = 2;
    float scaleInDuration = UIMotion::EnterDuration();
    float scaleOutDuration = UIMotion::ExitDuration();
    FIELDS(root, text, defaultPosition, yOffset, ease, moveDuration, idleDuration, scaleInDuration, scaleOutDuration)

    Sequence currentSequence;
};

} // namespace app
