#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace battle {

/// The tutorial battle's switch for music and sound effects.
class TutorialMuteButton : public Component {
public:
    void OnButtonClicked();

    void OnBound() override;
    void OnEnabled() override { ShowMusicState(); }

private:
    void ShowMusicState();

    Sprite activeSprite;
    Sprite deactiveSprite;
    Ref<Image> img;
    Ref<Button> button;
    FIELDS(activeSprite, deactiveSprite, img, button)
};

} // namespace battle
