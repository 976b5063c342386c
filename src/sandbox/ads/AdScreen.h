#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace sandbox {

/// What the sandbox's ad looks like. It covers the whole game, and outlives a scene change.
class AdScreen : public engine::Component {
public:
    static engine::Ref<AdScreen> Open(bool rewarded, std::function<void()> close);
    void ShowProgress(double secondsLeft, double duration);

private:
    engine::Ref<engine::Text> countdown;
    engine::Ref<engine::Image> progress;
    engine::Ref<engine::SceneObject> waitHint;
    engine::Ref<engine::SceneObject> rewardHint;
    engine::Ref<engine::Button> closeButton;
    engine::Ref<engine::Button> continueButton;
    FIELDS(countdown, progress, waitHint, rewardHint, closeButton, continueButton)

    bool isRewarded = false;
};

} // namespace sandbox
