#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class AspectRatioFitter;
class Image;
} // namespace engine

namespace features {

/// Keeps a picture covering its frame in its own proportions, whenever the picture changes.
class SeasonPassCoverImage : public Component {
public:
    void OnLateFrame() override;

private:
    Ref<Image> image;
    Ref<AspectRatioFitter> fitter;
    FIELDS(image, fitter)

    Sprite lastSprite;
};

} // namespace features
