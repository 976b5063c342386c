#include "menu/shop/chests/ChestGachaInfo.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/ui/UiSafeDestroy.h"
#include "menu/shop/chests/ChestGachaInfoElementView.h"
#include "menu/shop/sections/BubblePlacement.h"

namespace menu {

REGISTER_COMPONENT(ChestGachaInfo)

void ChestGachaInfo::OnBound() {
    if (outsideCloseButton) outsideCloseButton->onClick.Subscribe(this, &ChestGachaInfo::Hide);
}

void ChestGachaInfo::UpdateView(const std::vector<Reward>& rewards, bool showRewardAmount, bool showRewardChance) {
    Show();
    ClearElements();
    for (const Reward& reward : rewards) {
        const auto row = elementTemplate.Instantiate<ChestGachaInfoElementView>(container);
        row->UpdateView(reward, showRewardAmount, showRewardChance);
        activeElements.push_back(row->Owner());
    }
    initialWorldPosition = root->GetTransform()->Position();
    PlaceBubble(container, initialWorldPosition);
}

void ChestGachaInfo::ClearElements() {
    for (const Ref<SceneObject>& row : std::exchange(activeElements, {}))
        UiSafeDestroy::DestroySceneObject(row);
}

void ChestGachaInfo::Show() {
    if (currentSequence.IsAlive()) return;
    root->SetActive(true);
    canvasGroup->SetAlpha(0);
    canvasGroup->GetTransform()->SetLocalScale(Vec3(scaleOut));
    const float duration = useUIMotionConfig ? UIMotion::PopupEnterDuration() : animationDuration;
    const Easing easing = useUIMotionConfig ? Easing(UIMotion::PopupOpenEasing()) : Ease::OutBounce;
    AnimateTo(1, scaleIn, duration, easing).OnComplete([this] {
        initialWorldPosition = root->GetTransform()->Position();
    });
}

void ChestGachaInfo::Hide() {
    if (currentSequence.IsAlive()) return;
    const float duration = useUIMotionConfig ? UIMotion::PopupExitDuration() : exitAnimationDuration;
    const Easing easing = useUIMotionConfig ? Easing(UIMotion::PopupCloseEasing()) : Ease::InOutBounce;
    AnimateTo(0, scaleOut, duration, easing).OnComplete([this] { root->SetActive(false); });
}

Sequence ChestGachaInfo::AnimateTo(float alpha, float scale, float duration, const Easing& easing) {
    currentSequence = Sequence::Create(this, {.useUnscaledTime = true})
                          .Chain(TweenUtils::DOFade(canvasGroup, alpha, duration, {.ease = easing}))
                          .Group(TweenUtils::DOScale(canvasGroup->GetTransform(), scale, duration, {.ease = easing}));
    return currentSequence;
}

void ChestGachaInfo::OnFrame() {
    if (!root->IsActive()) return;
    if (glm::distance(root->GetTransform()->Position(), initialWorldPosition) > positionThreshold) Hide();
}

} // namespace menu
