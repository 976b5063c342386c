#include "menu/shop/roulette/RouletteStrip.h"

#include "app/rewards/RewardView.h"
#include "app/settings/HapticFeedBackManager.h"
#include "app/sound/SoundManager.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/frame/pager/MainMenuUIMenu.h"

#include <algorithm>
#include <cmath>

namespace menu {

REGISTER_COMPONENT(RouletteStrip)

namespace {

constexpr float MovementEpsilon = 0.01f;

TweenOptions Unscaled(Ease ease) {
    return {.ease = ease, .useUnscaledTime = true};
}

bool ShouldShowShineEffect(RewardType type) {
    return type == RewardType::EpicTower || type == RewardType::EpicSkill;
}

void AllowPageSwipes(bool allowed) {
    if (const Ref<MainMenuUIMenu> pager = MainMenuUIMenu::Instance()) pager->SetScroll(allowed);
}

} // namespace

bool RouletteStrip::SetupPool(std::vector<Reward> wheelRewards) {
    if (roulettesInThePool.empty()) {
        BetterDebug::LogError("[EndlessRoulette] Reward view pool is empty.");
        return false;
    }
    rewards = std::move(wheelRewards);
    for (size_t i = 0; i < roulettesInThePool.size(); ++i) {
        if (std::ranges::count(pool, roulettesInThePool[i], &PoolItem::View) > 0) {
            BetterDebug::LogError(fmt::format("[EndlessRoulette] Reward view at pool index {} is duplicated.", i));
        } else {
            pool.push_back({roulettesInThePool[i]});
        }
    }
    const float middle = float(pool.size() - 1) / 2;
    for (int place = 0; place < std::ssize(pool); ++place) {
        pool[place].x = itemSpacing * (float(place) - middle);
        pool[place].View->OnInfoClicked.Subscribe(this, &RouletteStrip::PauseAutoScroll);
        ApplyReward(pool[place], place);
    }
    centeredPoolIndex = GetClosestPoolIndexToCenter();
    Move(0);
    return true;
}

int RouletteStrip::NormalizeRewardIndex(int index) const {
    const int count = int(rewards.size());
    return (index % count + count) % count;
}

void RouletteStrip::ApplyReward(PoolItem& tile, int rewardIndex) {
    tile.RewardIndex = NormalizeRewardIndex(rewardIndex);
    const Reward& reward = rewards[tile.RewardIndex];
    tile.View->UpdateView(reward, true, rewardInfoPopupOffset);
    tile.View->SetShineEffectActive(ShouldShowShineEffect(reward.rewardType));
}

int RouletteStrip::GetClosestPoolIndexToCenter() const {
    return int(std::ranges::min_element(pool, {}, [](const PoolItem& tile) { return std::abs(tile.x); }) -
               pool.begin());
}

Ref<app::RewardView> RouletteStrip::CenteredTile() const {
    return pool.at(GetClosestPoolIndexToCenter()).View;
}

void RouletteStrip::OnFrame() {
    if (!Input::PointerHeld()) EndRouletteDrag();
    if (!pool.empty() && !isDragging && !targetIndex) HandleMovement();
}

bool RouletteStrip::CanAutoScroll() const {
    const Ref<MainMenuUIMenu> pager = MainMenuUIMenu::Instance();
    return !autoScrollPaused && pager && pager->GetCurrentPage() == kShopPage;
}

void RouletteStrip::HandleMovement() {
    if (!CanAutoScroll()) {
        velocityX = 0;
    } else if (std::abs(velocityX) <= MovementEpsilon) {
        Move(Step(autoScrollSpeed));
    } else {
        Move(velocityX);
        velocityX = std::lerp(velocityX, Step(autoScrollSpeed), Clamp01(Time::Delta() * inertia));
    }
}

void RouletteStrip::Move(float deltaX) {
    for (PoolItem& tile : pool)
        tile.x += deltaX;
    HandleLooping();
    for (const PoolItem& tile : pool)
        RectTransform::Of(tile.View->GetTransform())->SetAnchoredPosition({tile.x, 0});
    UpdatePointerTick(deltaX);
}

void RouletteStrip::HandleLooping() {
    const float limit = std::max(viewport->Size().x / 2 + itemSpacing, itemSpacing * float(pool.size()) / 2);
    // Outermost first, so that a long step keeps the tiles in their order.
    for (size_t i = 0; i < pool.size(); ++i) {
        const auto [left, right] = std::ranges::minmax_element(pool, {}, &PoolItem::x);
        const int side = left->x < -limit ? 1 : right->x > limit ? -1 : 0;
        if (side == 0) return;
        const auto leaving = side > 0 ? left : right;
        const auto neighbour = side > 0 ? right : left;
        leaving->x = neighbour->x + float(side) * itemSpacing;
        if (targetIndex != int(leaving - pool.begin())) ApplyReward(*leaving, neighbour->RewardIndex + side);
    }
}

void RouletteStrip::UpdatePointerTick(float deltaX) {
    if (std::abs(deltaX) <= MovementEpsilon) return;
    const int centered = GetClosestPoolIndexToCenter();
    if (std::exchange(centeredPoolIndex, centered) == centered) return;
    if (targetIndex) {
        app::PlaySfx(EClipType::Toggle);
        app::HapticFeedBackManager::Feedback(app::HapticPower::Small);
    }
    pointerKick.Stop();
    pointerHolder->SetLocalEulerAngles(Vec3(0));
    const Vec3 kick(0, 0, deltaX >= 0 ? -pointerTickAngle : pointerTickAngle);
    pointerKick =
        Sequence::Create(this, {.useUnscaledTime = true})
            .Chain(TweenUtils::DOLocalRotate(pointerHolder, Euler(kick), pointerTickDuration, {.ease = Ease::OutQuad}))
            .Chain(
                TweenUtils::DOLocalRotate(pointerHolder, Euler(Vec3(0)), pointerTickDuration, {.ease = Ease::InQuad}));
}

void RouletteStrip::OnPotentialDrag(PointerEvent&) {
    if (targetIndex || pool.empty()) return;
    isDragging = true;
    AllowPageSwipes(false);
}

bool RouletteStrip::WantsDrag(const PointerEvent& event) const {
    const Vec2 travel = event.position - event.pressPosition;
    return std::abs(travel.x) >= std::abs(travel.y);
}

void RouletteStrip::OnDrag(PointerEvent& event) {
    if (!isDragging || targetIndex) return;
    autoScrollPaused = false;
    velocityX = event.delta.x / Canvas::ScreenScale() * dragSensitivity;
    if (std::abs(velocityX) > MovementEpsilon) lastDirection = velocityX > 0 ? 1 : -1;
    Move(velocityX);
}

void RouletteStrip::EndRouletteDrag() {
    if (std::exchange(isDragging, false) && !targetIndex) AllowPageSwipes(true);
}

int RouletteStrip::FindTargetPoolIndex(int rewardIndex) const {
    const auto showing = std::ranges::find(pool, rewardIndex, &PoolItem::RewardIndex);
    if (showing != pool.end()) return int(showing - pool.begin());
    // The tile farthest out, which changes its face unseen.
    return int(std::ranges::max_element(pool, {}, [](const PoolItem& tile) { return std::abs(tile.x); }) -
               pool.begin());
}

Task<> RouletteStrip::SpinTo(int rewardIndex) {
    targetIndex = FindTargetPoolIndex(rewardIndex);
    ApplyReward(pool[*targetIndex], rewardIndex);
    co_await HandleSpin();
    co_await SettleWithOvershoot();
    co_await FinishSpin();
}

Task<> RouletteStrip::HandleSpin() {
    float speed = 0;
    while (speed < spinMaxSpeed) {
        co_await NextFrame();
        speed = std::min(speed + Time::Delta() * spinAcceleration, spinMaxSpeed);
        Move(Step(speed));
    }
    for (float held = 0; held < spinHoldTime; held += Time::Delta()) {
        co_await NextFrame();
        Move(Step(speed));
    }
    for (;;) {
        co_await NextFrame();
        speed = std::max(speed - Time::Delta() * spinDeceleration, spinSettleSpeed);
        const float distance = -pool[*targetIndex].x;
        const float ahead = distance * lastDirection;
        const bool isInReach = ahead >= -centerThreshold && ahead <= std::abs(Step(speed)) + centerThreshold;
        if (isInReach && speed <= spinSettleSpeed) co_return Move(distance);
        Move(Step(speed));
    }
}

Task<> RouletteStrip::SettleWithOvershoot() {
    if (settleOvershootDistance <= MovementEpsilon) co_return;
    settleOffset = 0;
    const std::function<float()> get = [this] { return settleOffset; };
    const std::function<void(float)> set = [this](float offset) { Move(offset - std::exchange(settleOffset, offset)); };
    const float overshoot = settleOvershootDistance * lastDirection;
    co_await TweenUtils::To(this, get, set, overshoot, settleOvershootDuration, {.ease = Ease::OutQuad});
    co_await TweenUtils::To(this, get, set, 0, settleReturnDuration, {.ease = Ease::InOutSine});
}

Task<> RouletteStrip::FinishSpin() {
    const Ref<Transform> tile = pool[*targetIndex].View->GetTransform();
    const Vec3 rest = tile->LocalScale();
    co_await TweenUtils::DOScale(tile, rest * selectedItemScale, selectedItemScaleDuration, Unscaled(Ease::OutBack));
    co_await TweenUtils::DOScale(tile, rest, selectedItemScaleDuration, Unscaled(Ease::InOutSine));
}

void RouletteStrip::Release() {
    targetIndex.reset();
    isDragging = false;
    AllowPageSwipes(true);
    velocityX = 0;
    autoScrollPaused = false;
}

} // namespace menu
