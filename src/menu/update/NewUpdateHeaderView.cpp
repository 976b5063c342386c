#include "menu/update/NewUpdateHeaderView.h"

#include "engine/ui/RectTransform.h"
#include "foundation/tween/TweenUtils.h"

namespace menu {

REGISTER_COMPONENT(NewUpdateHeaderView)

void NewUpdateHeaderView::OnEnabled() {
    arrowStartPosition = downloadArrow->AnchoredPosition();
    const auto moveTo = [this](Vec2 position, Ease ease) {
        return TweenUtils::DOAnchorPos(downloadArrow, position, arrowFloatDuration, {.ease = ease});
    };
    arrowSequence = Sequence::Create(this, {.cycles = kEndlessCycles});
    arrowSequence.Chain(moveTo(arrowStartPosition + Vec2(0, arrowFloatDistance), Ease::OutSine));
    arrowSequence.Chain(moveTo(arrowStartPosition, Ease::InSine));
}

void NewUpdateHeaderView::OnDisabled() {
    arrowSequence.Stop();
    downloadArrow->SetAnchoredPosition(arrowStartPosition);
}

} // namespace menu
