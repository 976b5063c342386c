#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace menu {

/// Shows the player's level, and the experience within it against the cost of the next.
class PlayerProfileXpView : public Component {
public:
    void Refresh(bool animate);
    void OnEnabled() override { Refresh(false); }

private:
    OptionalRef<Text> levelText, xpText;
    OptionalRef<Slider> xpSlider;
    float animationDuration = UIMotion::FillDuration();
    FIELDS(levelText, xpText, xpSlider, animationDuration)

    Tween _sliderTween;
};

} // namespace menu
