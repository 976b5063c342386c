/*
 * Draws a line to each buffed tower and runs the particles, pulse and spin of the support tower.
 * Changes arrive through the controller's TargetsChanged and the owner's ViewLevelChanged, and
 * both end in ApplyTargets, which brings lines into step and restarts or stops the show.
 * OnLateFrame reconciles once more and lays the lines, so they follow towers that move.
 */
#include "battle/turrets/support/SupportFeedback.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/towers/TurretSupport.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/world/LineRenderer.h"
#include "foundation/tween/TweenUtils.h"

#include <algorithm>

namespace battle {

namespace {
const Vec3 kPulse{0.027f, 0.081f, 0.027f};
constexpr float kPulseSeconds = 3;
} // namespace

REGISTER_COMPONENT(SupportFeedback)

void SupportFeedback::OnEnabled() {
    buffController->TargetsChanged.Subscribe(this, &SupportFeedback::HandleTargetsChanged);
    owner->ViewLevelChanged.Subscribe(this, &SupportFeedback::ShowCurrentTargets);
    ShowCurrentTargets();
}

void SupportFeedback::OnDisabled() {
    if (buffController) buffController->TargetsChanged.Unsubscribe(this);
    if (owner) owner->ViewLevelChanged.Unsubscribe(this);
    // An empty list destroys the lines, ends the pulse and sets previousTargetCount to 0.
    ApplyTargets({});
}

void SupportFeedback::ShowCurrentTargets() {
    ApplyTargets(buffController->CurrentTargets());
}

void SupportFeedback::HandleTargetsChanged(const SupportBuffController::Targets& targets) {
    // Must run before ApplyTargets overwrites previousTargetCount. Going from 2 targets to 3 plays
    // the sound; swapping one tower for another stays silent.
    if (targets.size() > previousTargetCount) app::PlaySfx(EClipType::SupportTurretConnection);
    ApplyTargets(targets);
}

void SupportFeedback::ApplyTargets(const SupportBuffController::Targets& targets) {
    ReconcileLines(targets);
    previousTargetCount = targets.size();
    // A punch started in mid-swing would take the swollen scale as its rest scale. After a change
    // of view tier this also settles the part of the old tier.
    StopPulse();
    if (!targets.empty()) return PlayPresentation();
    if (buffParticle) buffParticle->StopAndClear();
}

void SupportFeedback::ReconcileLines(const SupportBuffController::Targets& targets) {
    std::erase_if(lines, [&](const Link& link) {
        const bool isStale = !link.line || !link.target || std::ranges::count(targets, link.target) == 0;
        if (isStale && link.line) link.line->Owner()->Destroy();
        return isStale;
    });
    for (const Ref<IBuffable>& target : targets) {
        if (target && std::ranges::count(lines, target, &Link::target) == 0) CreateLine(target);
    }
}

void SupportFeedback::CreateLine(Ref<IBuffable> target) {
    const Ref<Component> tower = target.As<Component>();
    // No link is stored here, so a target without a line is tried again at the next reconcile.
    if (!tower || !lineRendererTemplate) return;
    const Ref<LineRenderer> line = lineRendererTemplate.Instantiate<LineRenderer>(connectionOrigin->Owner());
    line->worldSpace = true;
    line->Owner()->SetLayer(owner->Owner()->GetLayer());
    lines.push_back({target, tower->GetTransform(), line});
    Lay(lines.back());
}

void SupportFeedback::Lay(const Link& link) const {
    link.line->SetPosition(0, connectionOrigin->Position());
    link.line->SetPosition(1, link.end->Position() + lineTargetOffset);
}

void SupportFeedback::PlayPresentation() {
    if (buffParticle) buffParticle->Play();
    bodySequence = TweenUtils::DOPunchScale(AtTier(bodyParts, owner->ViewTier()), kPulse, kPulseSeconds,
                                            {.ease = Ease::InOutSine, .cycles = kEndlessCycles});
}

// A punch ends at the scale that it began with.
void SupportFeedback::StopPulse() {
    bodySequence.Complete();
}

void SupportFeedback::OnFrame() {
    if (lines.empty()) return;
    for (const auto* parts : {&rotationRingsA, &rotationRingsB, &rotationCores}) {
        if (const Ref<Transform> part = AtTier(*parts, owner->ViewTier()))
            part->Rotate(kDown * (rotationSpeed * Time::Delta()));
    }
}

void SupportFeedback::OnLateFrame() {
    // Reconciling first drops links whose target or line is gone, which Lay would otherwise
    // dereference.
    ReconcileLines(buffController->CurrentTargets());
    for (const Link& link : lines)
        Lay(link);
}

} // namespace battle
