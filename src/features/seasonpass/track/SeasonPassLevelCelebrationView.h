#pragma once

#include "foundation/Prelude.h"

namespace engine {
class CanvasGroup;
class Image;
} // namespace engine

namespace features {

/// The burst of sparks on a level that has just been reached.
class SeasonPassLevelCelebrationView : public Component {
public:
    Task<> PlayAsync();
    void Hide() { SetActive(false); }

private:
    void ShowBurst(float t);

    Ref<CanvasGroup> canvasGroup;
    std::vector<Ref<Image>> sparks;
    FIELDS(canvasGroup, sparks)
};

} // namespace features
