/*
 * Matches buff slots to towers and announces each change of the match. Refresh sets the slots for
 * the owner's level, asks the active detectors for towers and compares the answer with
 * assignments: pairs that are gone are revoked, new ones are granted, and TargetsChanged follows.
 * A target's Removing event and the disabling of this component drop pairs through the same
 * Revoke.
 */
#include "battle/turrets/support/SupportBuffController.h"

#include "battle/turrets/support/BuffDetector.h"
#include "battle/turrets/towers/TurretSupport.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(SupportBuffController)

int SupportBuffController::GetActiveDetectorCount() const {
    const int slots = static_cast<int>(detectors.size());
    if (activeDetectorCounts.empty()) return slots;
    // With the default 2, 4, 8, upgrade levels 0 and 1 give 2 slots, 2 and 3 give 4, and 4 and 5
    // give 8. The clamp keeps the count within detectors, which the span in FindDesiredAssignments
    // relies on.
    return std::clamp(AtTier(activeDetectorCounts, owner ? owner->UpgradeLevel() / 2 : 0), 0, slots);
}

int SupportBuffController::ApplyActiveDetectorCount() {
    const int count = GetActiveDetectorCount();
    for (int i = 0; i < std::ssize(detectors); ++i)
        detectors[i]->SetActive(i < count);
    return count;
}

void SupportBuffController::Refresh() {
    const int count = ApplyActiveDetectorCount();
    if (owner && !owner->IsPlaced()) return Clear();

    const std::vector<Assignment> desired = FindDesiredAssignments(count);
    if (desired == assignments) return;
    const std::vector<Assignment> previous = std::exchange(assignments, desired);
    // Revoking comes first: when a tower changes slots, a later Revoke would cancel the Removing
    // subscription that Grant had just made.
    for (const Assignment& assignment : previous) {
        if (std::ranges::count(desired, assignment) == 0) Revoke(assignment);
    }
    for (const Assignment& assignment : desired) {
        if (std::ranges::count(previous, assignment) == 0) Grant(assignment);
    }
    AnnounceTargets();
}

std::vector<SupportBuffController::Assignment> SupportBuffController::FindDesiredAssignments(int slotCount) const {
    std::vector<Assignment> desired;
    for (const Ref<BuffDetector>& detector : std::span(detectors).first(slotCount)) {
        if (!detector->IsActiveAndEnabled()) continue;
        const Ref<IBuffable> tower = detector->FindDetectedBuffable();
        // A tower that two probes reach goes to the earlier detector, and the later slot stays
        // empty.
        if (tower && std::ranges::count(desired, tower, &Assignment::target) == 0) desired.push_back({detector, tower});
    }
    return desired;
}

void SupportBuffController::Grant(const Assignment& assignment) {
    assignment.target->Buff(assignment.detector);
    if (const Ref<BaseTurret> tower = assignment.target.As<BaseTurret>())
        tower->Removing.Subscribe(this, [this, target = assignment.target] { HandleTargetRemoving(target); });
}

void SupportBuffController::Revoke(const Assignment& assignment) {
    if (!assignment.target) return;
    assignment.target->Debuff(assignment.detector);
    if (const Ref<BaseTurret> tower = assignment.target.As<BaseTurret>()) tower->Removing.Unsubscribe(this);
}

void SupportBuffController::HandleTargetRemoving(Ref<IBuffable> target) {
    const auto found = std::ranges::find(assignments, target, &Assignment::target);
    if (found == assignments.end()) return;
    // A copy, because the erase invalidates found while Revoke still needs the pair.
    const Assignment assignment = *found;
    assignments.erase(found);
    Revoke(assignment);
    AnnounceTargets();
}

void SupportBuffController::Clear() {
    if (assignments.empty()) return;
    for (const Assignment& assignment : std::exchange(assignments, {}))
        Revoke(assignment);
    AnnounceTargets();
}

void SupportBuffController::AnnounceTargets() {
    currentTargets.clear();
    for (const Assignment& assignment : assignments) {
        if (assignment.target) currentTargets.push_back(assignment.target);
    }
    TargetsChanged(currentTargets);
}

void SupportBuffController::OnDisabled() {
    Clear();
}

} // namespace battle
