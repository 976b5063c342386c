#include "menu/chests/opening/OpeningChest.h"

#include "app/rewards/ChestIconView.h"
#include "app/sound/SoundManager.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/Image.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace menu {

using TweenUtils::DOScale;

namespace {

constexpr float kClosedScale = 0.92f;
constexpr float kClosedGlowScale = 0.82f;
constexpr float kLandingGlowScale = 1.18f;
constexpr float kShortestHop = 50;
constexpr float kHopFactor = 1.35f;
constexpr float kSmallestHopScale = 1.1f;
constexpr float kSlowMotion = 1.7f;

float PhaseSeconds(float shortest, float seconds) {
    return std::max(shortest, seconds) * kSlowMotion;
}

} // namespace

REGISTER_COMPONENT(OpeningChest)

void OpeningChest::OnBound() {
    glowCachedScale = glowEffectTransform->LocalScale();
}

void OpeningChest::OnFrame() {
    glowEffectTransform->Rotate({0, 0, glowRotationSpeed * Time::Delta()});
}

void OpeningChest::ShowSprite(const Sprite& icon, const std::string& context) {
    OrvCrashDebug::AssignSprite(chestIconView->ChestIcon(), icon, context, true);
    // Its shadow follows.
    chestIconView->UpdateView(icon);
}

void OpeningChest::ShowClosed(const Sprite& closedIcon) {
    chestTween.Stop();
    ShowSprite(closedIcon, "ShopChestRewardsView chest closed sprite");
    const Ref<Transform> chest = chestIconView->GetTransform();
    chest->SetLocalPosition(Vec3(0));
    chest->SetLocalEulerAngles(Vec3(0));
    chest->SetLocalScale(Vec3(kClosedScale));
    glowEffectTransform->SetLocalScale(glowCachedScale * kClosedGlowScale);
}

Sequence OpeningChest::PlayChestOpenAnimation(const Sprite& openIcon) {
    const float delay = useUIMotionConfig ? std::max(UIMotion::ContentRevealDelay(), jumpDelay) : jumpDelay;
    const float move = useUIMotionConfig ? UIMotion::MoveDuration() : jumpDuration;
    const Easing hopEasing = useUIMotionConfig ? Easing(UIMotion::MoveEasing()) : Easing(jumpEaseType);
    const float micro = UIMotion::MicroDuration();
    const Vec2 hop = glm::normalize(jumpEndValue) * std::max(kShortestHop, jumpPower * kHopFactor);
    const Vec3 hopScale(std::max(kSmallestHopScale, chestSettleScale));
    const float landSeconds = PhaseSeconds(0.09f, move * 0.42f);
    const float settleSeconds = PhaseSeconds(0.07f, micro * 1.4f);

    chestTween.Stop();
    chestTween = Sequence::Create(this, {.useUnscaledTime = true});
    chestTween.ChainDelay(delay);
    AddPhase(PhaseSeconds(0.06f, move * 0.3f), {1.07f, 0.86f, 1}, {0, -8}, -0.6f * rotationValue,
             UIMotion::ExitEasing());
    AddPhase(PhaseSeconds(0.13f, move * 0.6f), hopScale, hop, 2 * rotationValue, hopEasing);
    chestTween.ChainCallback([this, openIcon] { Open(openIcon); });
    AddPhase(landSeconds, {1.12f, 0.88f, 1}, {0, 0}, 0, Ease::InCubic);
    chestTween.Group(DOScale(glowEffectTransform, glowCachedScale * kLandingGlowScale, landSeconds,
                             {.ease = UIMotion::EmphasisEasing()}));
    AddPhase(PhaseSeconds(0.07f, micro * 1.5f), {0.97f, 1.06f, 1}, {0, 5}, 0, UIMotion::EmphasisEasing());
    AddPhase(settleSeconds, Vec3(1), {0, 0}, 0, UIMotion::SoftEasing());
    chestTween.Group(DOScale(glowEffectTransform, glowCachedScale, settleSeconds, {.ease = UIMotion::SoftEasing()}));
    return chestTween;
}

void OpeningChest::AddPhase(float seconds, Vec3 scale, Vec2 offset, float tilt, const Easing& easing) {
    const Ref<Transform> chest = chestIconView->GetTransform();
    const TweenOptions options{.ease = easing};
    chestTween.Chain(DOScale(chest, scale, seconds, options))
        .Group(TweenUtils::DOLocalMove(chest, Vec3(offset, 0), seconds, options))
        .Group(TweenUtils::DOLocalRotate(chest, Vec3(0, 0, tilt), seconds, options));
}

void OpeningChest::Open(const Sprite& openIcon) {
    app::PlaySfx(EClipType::ChestOpen);
    OrvCrashDebug::Log("Create sprite START chestRewardOpenIcon " + OrvCrashDebug::DescribeSprite(openIcon));
    ShowSprite(openIcon, "ShopChestRewardsView chest open sprite");
    OrvCrashDebug::Log("Create sprite END chestRewardOpenIcon");
    openBurst->Play();
}

void OpeningChest::PlayChestPunch() {
    app::PlaySfx(EClipType::ChestRewardsShow);
    rewardBurst->Play();
    const Ref<Transform> chest = chestIconView->GetTransform();
    chestTween.Stop();
    chest->SetLocalScale(Vec3(1));
    chestTween =
        Sequence::Create(this, {.useUnscaledTime = true})
            .Chain(DOScale(chest, rewardPulseScale, UIMotion::MicroDuration(), {.ease = UIMotion::EmphasisEasing()}))
            .Chain(DOScale(chest, 1.0f, UIMotion::MicroDuration(), {.ease = UIMotion::SoftEasing()}));
}

} // namespace menu
