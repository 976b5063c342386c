// The side of `BaseEnemy` that only shows: skins, status effects and the feedback of hits and death.

#include "battle/damage/DamageNumbers.h"
#include "battle/enemies/animation/BaseAnimatorController.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/visuals/CharacterShaderID.h"
#include "battle/enemies/visuals/EnemySkinManager.h"
#include "battle/enemies/visuals/EnemyVfxController.h"
#include "battle/healthbars/HealthBarUI.h"
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kDeathParticleSeconds = 1;
constexpr float kEpicTurnSeconds = 150;
const Vec3 kFullTurn{0, 360, 0};
} // namespace

void BaseEnemy::RegisterExpectedLevels(data::EnemyType type, const std::vector<int>& levels) {
    EnemySkinPreloader::RegisterLevels(type, levels);
}

void BaseEnemy::OnEnabled() {
    PreloadSkins();
}

void BaseEnemy::OnDisabled() {
    TweenUtils::DOKill(GetTransform());
    TweenUtils::DOKill(epicImage->GetTransform());
    ClearEffects();
}

void BaseEnemy::PreloadSkins() {
    if (skinManager) skinManager->PreloadLevels(EnemySkinPreloader::GetRegisteredLevels(enemyType));
}

void BaseEnemy::DressForLevel(int id) {
    EnemySkinPreloader::RegisterLevel(enemyType, level);
    PreloadSkins();
    if (skinManager) {
        skinManager->ApplySkinForLevel(level);
    } else if (usesAnimator) {
        SetAnimator(FindAnimatorFallback(true));
    }
    if (!characterIdShader) return;
    characterId = id;
    characterIdShader->Init(id);
}

void BaseEnemy::HandleSkinApplied(Ref<SceneObject> skin, Ref<engine::Animator> skinAnimator) {
    if (usesAnimator) SetAnimator(skinAnimator ? skinAnimator : FindAnimatorFallback(true));
    OnSkinApplied(skin, animator);
}

Ref<Animator> BaseEnemy::FindAnimatorFallback(bool warn) const {
    Ref<engine::Animator> found;
    if (skinManager) found = skinManager->VisualRoot()->GetComponentInChildren<engine::Animator>(true);
    if (!found) found = GetComponentInChildren<engine::Animator>(true);
    if (!found && warn) BetterDebug::LogWarning("[BaseEnemy] Animator missing on " + Owner()->Name() + ".");
    return found;
}

void BaseEnemy::SetAnimator(Ref<engine::Animator> value) {
    animator = value;
    if (!animatorController) return;
    animatorController->SetAnimator(value);
    // This skin may have been put away in the middle of a taunt.
    animatorController->SetUpdateMode(Clock::Game);
}

void BaseEnemy::ResetLooks() {
    healthBarUI->SetLevel(level);
    healthBarUI->SetActive(false);
    hitParticle->StopAndClear();
    epicImage->SetActive(isEpic);
    if (!isEpic) return;
    TweenUtils::DORotate(epicImage->GetTransform(), kFullTurn, kEpicTurnSeconds, RotateMode::WorldAxisAdd,
                         {.ease = Ease::Linear, .cycles = 0, .cycleMode = CycleMode::Yoyo});
}

void BaseEnemy::ApplyVisualEffect(EnemyVfxType type, float duration) {
    TaskHandle& pendingHide = vfxTokens.at(static_cast<size_t>(type));
    pendingHide.Cancel();
    vfxController->Show(type);
    pendingHide = Start(After(duration, [this, type] { vfxController->Hide(type); }));
}

void BaseEnemy::ClearEffects() {
    for (const TaskHandle& pendingHide : vfxTokens)
        pendingHide.Cancel();
    vfxController->HideAllVfx();
}

void BaseEnemy::DaamgeFeedbackVisuals(const DamageDto& hit) {
    if (isDead) return;
    hitParticle->GetTransform()->SetPosition(HitFeedbackPoint(*this));
    hitParticle->StopAndClear();
    hitParticle->Play();
    ShowDamageNumber(hit, *this);
}

void BaseEnemy::PlayDeathParticle() {
    deathPuff.Release(*this, deathParticle, kDeathParticleSeconds);
}

} // namespace battle
