/*
 * Shows a score icon that bursts out of a point in the world, flies to the XP slider or the coin
 * bar and shrinks there. Spawn places the image and starts Fly, which starts the tweens of each
 * stage and then waits for it. Tweens and waits both use unscaled time, so they stay in step when
 * the game is slowed or paused.
 */
#include "battle/enemies/spawning/ItemScoreView.h"

#include "app/sound/SoundManager.h"
#include "battle/GameUI.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "foundation/pooling/PoolableObject.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace battle {

REGISTER_COMPONENT(ItemScoreView)

namespace {

constexpr float kBurstScale = 0.05f;
constexpr float kFlightScale = 1.0f / 12;
constexpr float kLandedScale = 1.0f / 90;
constexpr float kDriftSideways = 280;
constexpr float kDriftDown = 72;

} // namespace

void ItemScoreView::OnBound() {
    _poolableObject = GetComponent<PoolableObject>();
}

void ItemScoreView::Spawn(Vec3 worldPosition, std::function<void()> onFinish) {
    // Tweens left from an earlier use would pull the image away from its new place.
    TweenUtils::DOKill(scoreImage);
    scoreImage->SetPosition(Vec3(Vec2(Camera::Main()->WorldToScreenPoint(worldPosition)), 0));
    StartRoutine(Fly(std::move(onFinish)));
}

Task<> ItemScoreView::Fly(std::function<void()> onFinish) {
    const TweenOptions easeOut{.ease = Ease::OutCubic, .useUnscaledTime = true};
    const Ref<Transform> target = GetTarget();

    scoreImage->SetLocalScale(Vec3(0));
    TweenUtils::DOMove(scoreImage, scoreImage->Position() + GetRandomVector(), UIMotion::EnterDuration(), easeOut);
    TweenUtils::DOScale(scoreImage, kBurstScale, UIMotion::EnterDuration(), easeOut);
    co_await RealSeconds(UIMotion::EnterDuration());

    const float flightTime = 2 * UIMotion::MoveDuration();
    // Without a target the icon stays where it burst, but the later stages still run, so onFinish
    // is still called.
    if (target) TweenUtils::DOMove(scoreImage, target->Position(), flightTime, easeOut);
    TweenUtils::DOScale(scoreImage, kFlightScale, UIMotion::TrailFillDuration(), easeOut);
    co_await RealSeconds(flightTime);

    TweenUtils::DOScale(scoreImage, kLandedScale, UIMotion::ExitDuration(),
                        {.ease = Ease::InCubic, .useUnscaledTime = true});
    app::PlaySfx(EClipType::XpGain);
    co_await RealSeconds(UIMotion::ExitDuration());

    // The callback may be empty. It runs before the object is handed back to the pool.
    if (onFinish) onFinish();
    _poolableObject->BackToPool();
}

Ref<Transform> ItemScoreView::GetTarget() const {
    const Ref<GameUI> screen = GameUI::Instance();
    if (!screen) return {};
    // Every type other than Xp flies to the coin bar.
    return itemScoreType == ItemScoreType::Xp ? screen->GetXpSliderTransform() : screen->GetCoinBarTransform();
}

Vec3 ItemScoreView::GetRandomVector() {
    Rng& random = Random::Cosmetic();
    const float angle = random.Range(0.0f, 2 * kPi);
    // The root spreads the points evenly over the disc. Half the radius covers a quarter of the
    // area, and a value of 0.25 gives just that radius, 0.5.
    const Vec2 point = std::sqrt(random.Value()) * Vec2(std::cos(angle), std::sin(angle));
    // The absolute value folds the upper half down, so the icon never drifts upwards: the point
    // (0, 0.5) gives (0, -36) before the screen scale.
    return Vec3(point.x * kDriftSideways, -std::abs(point.y) * kDriftDown, 0) * Canvas::ScreenScale();
}

} // namespace battle
