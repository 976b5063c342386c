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
constexpr float kHeightOfHand = 190;

} // namespace

REGISTER_COMPONENT(GuideMessage)

void GuideMessage::Show(std::string_view key) {
    SetActive(!key.empty());
    if (key.empty()) return;
    text->SetText(app::Localize(key));
    entrance->Play("TextShow");
}

void GuideMessage::StayClearOf(Ref<RectTransform> target, Vec2 fingertip) {
    const float scale = Canvas::ScreenScale();
    const Ref<RectTransform> panel = RectTransform::Of(Owner());
    const float half = panel->Size().y / 2 * scale;
    const Rect taken = target->ScreenRect();
    const float below = std::min(taken.Min().y - kGap * scale, fingertip.y - kHeightOfHand * scale) - half;
    const float above = taken.Max().y + kGap * scale + half;
    const bool hasRoomBelow = below - half >= Screen::SafeArea().Min().y;
    panel->SetPosition({Screen::Size().x / 2, hasRoomBelow ? below : above, 0});
}

} // namespace tutorial
