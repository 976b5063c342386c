#include "battle/flow/waves/EnemyEntrance.h"

#include "battle/roads/PathManager.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

constexpr float OFFSET_POSITION = 0.35f;

REGISTER_COMPONENT(EnemyEntrance)

void EnemyEntrance::OnBound() {
    particleDefaultScale = particle->LocalScale();
}

void EnemyEntrance::SetOpen(bool open) {
    if (std::exchange(isOpen, open) == open) return;
    TweenUtils::DOKill(particle);
    if (open) {
        SetActive(true);
        OnFrame();
        TweenUtils::DOScaleFrom(particle, particleDefaultScale, scaleDuration, 0.0f,
                                {.ease = scaleInEase, .useUnscaledTime = true});
    } else {
        TweenUtils::DOScale(particle, 0.0f, scaleDuration, {.ease = scaleOutEase, .useUnscaledTime = true})
            .OnComplete(this, [this] { SetActive(false); });
    }
}

void EnemyEntrance::OnFrame() {
    if (!isOpen) return;
    const Ref<PathManager> paths = PathManager::Instance();
    GetTransform()->SetPosition(paths->GetEndPositionPathOffset(positionIndex, OFFSET_POSITION));
    GetTransform()->SetRotation(paths->GetEntranceRotation(positionIndex));
}

} // namespace battle
