/*
 * Pops up a line of text over the board and, on each late frame while it is active, turns it to
 * the camera and keeps it in view. Derived classes supply only the text key. The pose is worked
 * out from the final scale even during the pop-in, so the bubble does not change sides as it
 * grows.
 */
#include "battle/ui/popups/BoardBubble.h"

#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/ui/popups/PopupPose.h"
#include "data/records/RunningBattle.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace battle {

namespace {

// A bubble 500 units wide in its own layout measures 500 * 0.004 = 2 world units.
constexpr float kWorldScale = 0.004f;
/// From the bubble's foot to the lower edge of the item's cell.
constexpr float kItemDepth = 1.7f;

} // namespace

REGISTER_COMPONENT(BoardBubble)
REGISTER_COMPONENT(CannotPlaceUI)
REGISTER_COMPONENT(ConfirmDeleteUI)

void BoardBubble::InitView() {
    Hide();
    descriptionText->SetText(Localize(TextKey()));
}

void BoardBubble::UpdateView() {
    if (IsTutorialBattle()) return;
    // Looked up again at each opening, so that the text follows a change of language.
    descriptionText->SetText(Localize(TextKey()));
    app::PlaySfx(EClipType::StandardBtn);
    // A running pop-in has to stop before the scale is reset, or it would write over the zero.
    popIn.Stop();
    root->SetLocalScale(Vec3(0));
    popIn = TweenUtils::DOScale(root, kWorldScale, UIMotion::EnterDuration(),
                                {.ease = Ease::OutCubic, .useUnscaledTime = true});
    root->SetActive(true);
}

void BoardBubble::Hide() {
    root->SetActive(false);
}

bool BoardBubble::IsShown() const {
    return root->IsActive();
}

void BoardBubble::OnLateFrame() {
    if (!IsShown()) return;
    FaceCameraAndStayInView(*root, *RectTransform::Of(descriptionText)->ParentRect(), {kWorldScale, kItemDepth});
}

} // namespace battle
