#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace menu {

/// The pictures and the level label that every card has, owned or not. Its template is "cards/CardFace".
class CardFace : public Component {
public:
    void Show(Color rarityColor, const Sprite& picture, const Sprite& classIcon, const Sprite& classBackground);
    void TintClassBackground(Color color);
    void ShowLevel(int level);
    void SetLevelUpLook(bool on);

private:
    Ref<Image> backGroundImage;
    Ref<Image> pictureImage;
    Ref<Image> typeBackGroundImage;
    Ref<Image> typeImage;
    Ref<Image> levelBackGroundImage;
    Ref<Text> levelText;
    Ref<SceneObject> levelUpView;
    Color levelUpColor;
    Color normalColor;
    FIELDS(backGroundImage, pictureImage, typeBackGroundImage, typeImage, levelBackGroundImage, levelText, levelUpView,
           levelUpColor, normalColor)
};

} // namespace menu
