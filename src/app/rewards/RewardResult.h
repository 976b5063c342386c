#pragma once

#include "data/enums/RewardType.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace app {

/// A small icon with an amount, for one reward. A tap opens the bubble that explains it.
class RewardResult : public Component {
public:
    void Init(const Sprite& icon, RewardType type, std::string_view count);
    /// With the icon that the design gives that kind.
    void Init(RewardType type, int amount);
    /// Turns tapping on or off.
    void SetState(bool state);

private:
    Ref<Image> IconImg;
    Ref<Text> CountTxt;
    Ref<Button> btn;
    FIELDS(IconImg, CountTxt, btn)
};

} // namespace app
