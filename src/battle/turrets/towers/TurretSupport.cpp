/*
 * Finds neighbouring towers through detectors, buffs them and shows the connection with lines,
 * sound and animation. A pass in TryToBuffDetectedTurrets links what is found, drops what is lost,
 * and then updates the animation, the sound and the stored line count in that order. With a buff
 * controller the pass is handed over to it, and the list of links here stays empty. Placing,
 * upgrading and toggling the range display each trigger a rescan, and a leaving support tower
 * makes the remaining ones run a pass.
 */
#include "battle/turrets/towers/TurretSupport.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/support/BuffDetector.h"
#include "battle/turrets/support/SupportBuffController.h"
#include "battle/turrets/support/SupportFeedback.h"
#include "battle/turrets/towers/RangeRadius.h"
#include "battle/turrets/towers/TurretManager.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/world/LineRenderer.h"
#include "foundation/tween/TweenUtils.h"

#include <algorithm>

namespace battle {

namespace {
// Needs one entry for each tier that ViewTierOf can return, or the at() in TilesAt throws. Level 3
// is tier 1 and so reaches 4 tiles.
constexpr std::array kTilesAtTier{2, 4, 8};
}

REGISTER_COMPONENT(TurretSupport)

int TurretSupport::TilesAt(int level) {
    return kTilesAtTier.at(ViewTierOf(level));
}

void TurretSupport::Initialize(const TurretItemData& data) {
    if (buffController) buffController->Bind(this);
    BaseTurret::Initialize(data);
}

void TurretSupport::ActiveRangeRadius(bool active, float targetRadius) {
    BaseTurret::ActiveRangeRadius(active, targetRadius);
    ToggleRangeVisuals(active);
    Rescan();
}

void TurretSupport::UpgradeTurret(const StatList& stats) {
    BaseTurret::UpgradeTurret(stats);
    // Runs after the base upgrade because the number of active detectors follows from
    // UpgradeLevel().
    Rescan();
    // Without a controller the rescan has already dropped the buffs and given them anew, so
    // nothing is left to renew.
    if (!buffController) return;
    // The controller leaves alone the towers that it already serves, which would keep the old level's values.
    for (const Ref<IBuffable>& target : buffController->CurrentTargets()) {
        if (const Ref<BaseTurret> tower = target.As<BaseTurret>()) tower->RenewBuff(*this);
    }
}

Task<> TurretSupport::PlaceItem() {
    co_await BaseTurret::PlaceItem();
    // A pass without a controller skips its detectors until isPlaced holds, so the neighbours have
    // to be looked for again once placing is done.
    Rescan();
}

void TurretSupport::OnTurned() {
    TryToBuffDetectedTurrets();
}

void TurretSupport::RemoveTurret() {
    CheckForRemoval();
    BaseTurret::RemoveTurret();
}

void TurretSupport::OnDestroyed() {
    if (!buffController) DropBuffs();
    BaseTurret::OnDestroyed();
}

void TurretSupport::Rescan() {
    if (buffController) {
        buffController->ApplyActiveDetectorCount();
    } else {
        ToggleDetectors();
    }
    CheckForNewTurrets();
}

void TurretSupport::ToggleDetectors() {
    // The order of the list matters: the first detectors serve the lowest tier. At tier 0 the
    // first 2 are active and the rest are switched off.
    for (int i = 0; i < std::ssize(buffDetectors); ++i)
        buffDetectors[i]->SetActive(i < GetActiveDetectorCount());
}

void TurretSupport::ToggleRangeVisuals(bool show) {
    for (int i = 0; i < std::ssize(allRangeRadius); ++i)
        allRangeRadius[i]->ActiveRectangle(show && i < GetActiveDetectorCount());
}

void TurretSupport::CheckForNewTurrets() {
    if (!buffController) DropBuffs();
    TryToBuffDetectedTurrets();
}

void TurretSupport::DropBuffs() {
    for (const Ref<BuffDetector>& detector : buffDetectors) {
        if (detector) detector->DebuffCurrent();
    }
    // DropLine lowers the stored count with each line it removes. Putting the old count back keeps
    // a rescan quiet when it only restores what was there: 3 lines rebuilt as 3 make no sound,
    // while 4 do.
    const int lines = LineCount();
    for (Link& link : buffedTurrets)
        DropLine(link);
    buffedTurrets.clear();
    _buffLineCount = lines;
}

void TurretSupport::CheckForRemoval() {
    // Set before anything else, so that no later pass can make this tower buff its neighbours
    // again while it leaves.
    isLeaving = true;
    if (buffController) {
        buffController->Clear();
    } else {
        DropBuffs();
    }
    // Towers freed by this one may also lie within reach of another support tower, which can now
    // take them over.
    for (const Ref<TurretSupport>& other : TurretManager::Instance()->GetAllSupportTurrets())
        other->TryToBuffDetectedTurrets();
}

void TurretSupport::TryToBuffDetectedTurrets() {
    if (isLeaving) return;
    if (buffController) return buffController->Refresh();

    std::vector<Ref<BaseTurret>> found;
    for (const Ref<BuffDetector>& detector : buffDetectors) {
        if (!isPlaced || !detector->IsActiveAndEnabled()) continue;
        const Ref<BaseTurret> tower = detector->TryToBuffDetectedTurret().As<BaseTurret>();
        if (!tower || !tower->IsBuffable()) continue;
        found.push_back(tower);
        const auto isLinked = [&](const Link& link) { return link.tower == tower; };
        // Two detectors can find the same tower, and earlier passes may have linked it already; it
        // still gets one link and one line.
        if (std::ranges::none_of(buffedTurrets, isLinked)) buffedTurrets.push_back({tower, CreateLineFor(*tower)});
    }
    DropLinksExcept(found);
    HandleSupportTurretAnimation();
    // Must run before StoreBuffLines, because it compares the current lines with the count stored
    // earlier.
    HandleSfx();
    StoreBuffLines();
}

void TurretSupport::DropLinksExcept(const std::vector<Ref<BaseTurret>>& found) {
    const auto isLost = [&](const Link& link) { return std::ranges::count(found, link.tower) == 0; };
    for (Link& link : buffedTurrets) {
        // The line objects are destroyed before the erase, which only takes the links out of the
        // list.
        if (isLost(link)) DropLine(link);
    }
    std::erase_if(buffedTurrets, isLost);
}

void TurretSupport::HandleSfx() const {
    if (IsBuffLinesIncreased()) app::PlaySfx(EClipType::SupportTurretConnection);
}

Ref<LineRenderer> TurretSupport::CreateLineFor(const BaseTurret& tower) {
    if (!lineRendererTemplate) return {};
    const auto line = lineRendererTemplate.Instantiate<LineRenderer>(connectionLineFirePoint->Owner());
    line->points = {connectionLineFirePoint->Position(), tower.Position()};
    return line;
}

void TurretSupport::DropLine(Link& link) {
    if (!link.line) return;
    // The link's reference is emptied before the count is stored, so the destroyed line is no
    // longer counted.
    std::exchange(link.line, {})->Owner()->Destroy();
    StoreBuffLines();
}

int TurretSupport::LineCount() const {
    return static_cast<int>(std::ranges::count_if(buffedTurrets, [](const Link& link) { return bool(link.line); }));
}

void TurretSupport::OnFrame() {
    if (supportFeedback) return;
    for (const auto* parts : {&rotationRingsA, &rotationRingsB, &rotationCores}) {
        // AtTier gives an empty reference for an empty list, so a tower without one of these parts
        // just skips it.
        if (const Ref<Transform> part = AtTier(*parts, ViewTier()))
            part->Rotate({0, -rotationSpeed * Time::Delta(), 0});
    }
}

void TurretSupport::OnLateFrame() {
    BaseTurret::OnLateFrame();
    if (supportFeedback) return;
    const Vec3 start = connectionLineFirePoint->Position();
    for (Link& link : buffedTurrets) {
        // Measured in space from the fire point to the raised end point. DropLine empties
        // link.line, so the next step does not read a tower that is gone. The link itself stays
        // until a pass drops it.
        if (!link.tower || Distance(start, link.tower->Position() + lineEndPointOffset) > lineRangeThreshold)
            DropLine(link);
        if (link.line) link.line->points = {start, link.tower->Position() + lineEndPointOffset};
    }
}

void TurretSupport::HandleSupportTurretAnimation() {
    if (buffedTurrets.empty()) return PlayIdleAnimation();
    // The pulse repeats endlessly, so it is left running; starting it on each pass would make it
    // jump back to its beginning.
    if (!buffAnimationSequence.IsAlive()) PlayBuffAnimation();
}

void TurretSupport::PlayBuffAnimation() {
    if (buffAnimationParticle) buffAnimationParticle->Play();
    rotationSpeed = buffRotationSpeed;
    buffAnimationSequence = TweenUtils::DOPunchScale(AtTier(bodyParts, ViewTier()), buffScalePulse, buffPulseDuration,
                                                     {.ease = buffPulseEase, .cycles = kEndlessCycles});
}

void TurretSupport::PlayIdleAnimation() {
    if (buffAnimationParticle) buffAnimationParticle->Stop();
    rotationSpeed = 0;
    buffAnimationSequence.Complete();
}

} // namespace battle
