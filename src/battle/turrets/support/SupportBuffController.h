#pragma once

#include "foundation/Prelude.h"

namespace battle {

class BuffDetector;
class IBuffable;
class TurretSupport;

/// Keeps the towers that a support tower buffs in step with the board. Each slot buffs at most one tower, and no
/// tower takes two slots.
class SupportBuffController : public Component {
public:
    using Targets = std::vector<Ref<IBuffable>>;

    void Bind(Ref<TurretSupport> support) { owner = support; }
    /// How many slots work at the owner's level.
    int GetActiveDetectorCount() const;
    /// Shows those slots, hides the others, and gives their number.
    int ApplyActiveDetectorCount();
    void Refresh();
    void Clear();
    const Targets& CurrentTargets() const { return currentTargets; }

    void OnDisabled() override;

    Event<const Targets&> TargetsChanged;

private:
    struct Assignment {
        Ref<BuffDetector> detector;
        Ref<IBuffable> target;
        bool operator==(const Assignment&) const = default;
    };

    std::vector<Assignment> FindDesiredAssignments(int slotCount) const;
    void Grant(const Assignment& assignment);
    void Revoke(const Assignment& assignment);
    void HandleTargetRemoving(Ref<IBuffable> target);
    void AnnounceTargets();

    std::vector<Ref<BuffDetector>> detectors;
    /// For each pair of levels.
    std::vector<int> activeDetectorCounts{2, 4, 8};
    FIELDS(detectors, activeDetectorCounts)

    Ref<TurretSupport> owner;
    std::vector<Assignment> assignments;
    Targets currentTargets;
};

} // namespace battle
