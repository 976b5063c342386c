/*
 * Shows a tutorial's line of text and places it where it covers neither the target nor the hand.
 */
#include "tutorial/menu/GuideMessage.h"

#include "app/text/DynamicTexts.h"
#include "engine/animation/Animator.h"
#include "engine/input/Screen.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

namespace tutorial {
namespace {

// In layout units.
constexpr float kGap = 36;
constexpr float kHandBelow = 190;
constexpr float kHandAbove = 120;

} // namespace

REGISTER_COMPONENT(GuideMessage)

void GuideMessage::Show(std::string_view key) {
    SetActive(!key.empty());
    if (key.empty()) return;
    text->SetText(Localize(key));
    entrance->Play("TextShow");
}

void GuideMessage::StayClearOf(Ref<RectTransform> target, Vec2 fingertip, bool isHandAbove) {
    const float scale = Canvas::ScreenScale();
    const Ref<RectTransform> panel = RectTransform::Of(Owner());
    const float half = panel->Size().y / 2 * scale;
    const Rect taken = target->ScreenRect();
    const float lowest = isHandAbove ? fingertip.y : fingertip.y - kHandBelow * scale;
    const float highest = isHandAbove ? fingertip.y + kHandAbove * scale : fingertip.y;
    // At a scale of 1, with a target from 460 to 540, a fingertip at 490 and the hand below, 490 -
    // 190 = 300 is lower than 460 - 36 = 424. A panel 100 high is then centred at 250 and reaches
    // down to 200, which must still lie within the safe area.
    const float below = std::min(taken.Min().y - kGap * scale, lowest) - half;
    const float above = std::max(taken.Max().y + kGap * scale, highest) + half;
    const bool hasRoomBelow = below - half >= Screen::SafeArea().Min().y;
    panel->SetPosition({Screen::Size().x / 2, hasRoomBelow ? below : above, 0});
}

} // namespace tutorial
