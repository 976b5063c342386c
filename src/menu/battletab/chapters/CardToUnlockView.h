#pragma once

#include "app/navigation/UIBaseScreen.h"

namespace engine {
class Image;
} // namespace engine

namespace menu {

/// Spare: a card that a chapter unlocks: its picture and its kind on its background. It shows a `CardToUnlockViewData`.
class CardToUnlockView : public app::UIMenu {
public:
    void Show(ScreenDataPtr data) override;

private:
    Ref<Image> backGroundImage, cardImage, typeImage;
    FIELDS(backGroundImage, cardImage, typeImage)
};

} // namespace menu
