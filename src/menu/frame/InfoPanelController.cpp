#include "menu/frame/InfoPanelController.h"

#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "foundation/tween/TweenUtils.h"

namespace menu {

REGISTER_COMPONENT(InfoPanelController)

void InfoPanelController::TogglePopup() {
    root->IsActiveSelf() ? Hide() : Show();
}

void InfoPanelController::Show() {
    if (currentSequence.IsAlive()) return;
    root->SetActive(true);
    canvasGroup->SetAlpha(0);
    root->GetTransform()->SetLocalScale(Vec3(scaleOut));
    const auto notePosition = [this] { initialWorldPosition = root->GetTransform()->Position(); };
    currentSequence = Animate(1, scaleIn, Ease::OutBack).OnComplete(notePosition);
    notePosition();
}

void InfoPanelController::Hide() {
    if (currentSequence.IsAlive()) return;
    currentSequence = Animate(0, scaleOut, Ease::InBack).OnComplete([this] { root->SetActive(false); });
}

Sequence InfoPanelController::Animate(float alpha, float scale, Ease scaleEase) {
    return Sequence::Create(this)
        .Chain(TweenUtils::DOFade(canvasGroup, alpha, animationDuration))
        .Group(TweenUtils::DOScale(root->GetTransform(), scale, animationDuration, {.ease = scaleEase}));
}

void InfoPanelController::OnFrame() {
    if (!root->IsActiveSelf()) return;
    const bool hasMoved = glm::distance(root->GetTransform()->Position(), initialWorldPosition) > positionThreshold;
    if (hasMoved || IsTouchedBeside()) Hide();
}

bool InfoPanelController::IsTouchedBeside() const {
    return Input::PointerReleased() && !RectTransform::Of(canvasGroup)->ContainsScreenPoint(Input::PointerPosition());
}

} // namespace menu
