#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// A button of the chest panel that is paid with an ad: it shows today's chances, or the time until they return.
class ChestAdButton : public Component {
public:
    Event<>& OnClick() const;
    void UpdateChances(int count, int maxCount);
    /// Any time left disables the button.
    void UpdateResetTimer(TimeSpan remaining);

    void OnCreated() override;
    void OnEnabled() override { UpdateIcon(); }

private:
    void UpdateIcon();

    Ref<Button> button;
    Ref<Image> icon;
    Sprite adIcon;
    /// For a player who is spared the ads.
    Sprite noAdIcon;
    Ref<SceneObject> chanceObject;
    Ref<Text> chancesLeftText;
    Ref<Text> timerText;
    FIELDS(button, icon, adIcon, noAdIcon, chanceObject, chancesLeftText, timerText)
};

} // namespace menu
