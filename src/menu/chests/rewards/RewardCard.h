#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace menu {

/// A picture with a text, in the battle tab's reward panel.
class RewardCard : public Component {
public:
    void UpdateRewardCard(const Sprite& picture, const std::string& text);
    void Reset() { UpdateRewardCard({}, "0"); }

private:
    Ref<Image> iconImage;
    Ref<Text> amountText;
    FIELDS(iconImage, amountText)
};

} // namespace menu
