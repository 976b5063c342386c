#pragma once

#include "data/cards/views/CardViewData.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace menu {

/// A joker tile that only shows what it is given, and answers no tap. Its template is "cards/JokerItem".
class JokerItemView : public Component {
public:
    void Show(const JokerItemViewData& data);

private:
    Ref<Image> itemBackGroundImage;
    Ref<Image> itemImage;
    Ref<Text> numberText;
    FIELDS(itemBackGroundImage, itemImage, numberText)
};

} // namespace menu
