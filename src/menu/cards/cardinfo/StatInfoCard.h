#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace menu {

/// One line of a stat list: icon, name and value.
class StatInfoCard : public Component {
public:
    void UpdateView(const Sprite& icon, std::string_view statNameKey, float value);
    void SetValueText(std::string text);
    Ref<Image> IconImage() const { return iconImage; }

private:
    Ref<Image> iconImage;
    Ref<Text> statNameText;
    Ref<Text> statValueText;
    FIELDS(iconImage, statNameText, statValueText)
};

} // namespace menu
