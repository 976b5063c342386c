#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace app {

/// The dimmer under the top popup. It swallows the touches that miss the popup.
class PopupBackTint : public Component {
public:
    void OnBound() override;

    Event<>& OnClick();
    void Show();
    void FadeOut();
    void SetInteractive(bool interactive);
    /// So that one more tap on what has opened a window does not close it unread.
    void Rest();

private:
    Ref<Image> image;
    Ref<Button> button;
    FIELDS(image, button)

    float popupBackTintAlpha = 1;
    Tween fade;
};

} // namespace app
