#pragma once

#include "battle/turrets/towers/BaseTurret.h"

namespace engine {
class LineRenderer;
}

namespace battle {

class SupportBuffController;
class SupportFeedback;

/// A tower that strengthens its neighbours. With a `SupportBuffController` it leaves the buffs to that; without one
/// it runs its detectors and draws the connecting lines itself.
class TurretSupport : public BaseTurret {
public:
    void Initialize(const TurretItemData& data) override;
    void ActiveRangeRadius(bool active, float targetRadius) override;
    void UpgradeTurret(const StatList& stats) override;
    void RemoveTurret() override;
    Task<> PlaceItem() override;

    /// Buffs what its detectors find now.
    void TryToBuffDetectedTurrets();
    /// Drops its buffs and gives them anew.
    void CheckForNewTurrets();
    int GetActiveDetectorCount() const { return TilesAt(UpgradeLevel()); }
    /// How many neighbouring tiles it reaches at that in-battle level.
    static int TilesAt(int level);

    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    struct Link {
        Ref<BaseTurret> tower;
        Ref<LineRenderer> line;
    };

    void OnTurned() override;
    void Rescan();
    void DropBuffs();
    void CheckForRemoval();
    void ToggleDetectors();
    void ToggleRangeVisuals(bool show);
    Ref<LineRenderer> CreateLineFor(const BaseTurret& tower);
    void DropLine(Link& link);
    void DropLinksExcept(const std::vector<Ref<BaseTurret>>& found);
    int LineCount() const;
    void StoreBuffLines() { _buffLineCount = LineCount(); }
    bool IsBuffLinesIncreased() const { return LineCount() > _buffLineCount; }
    void HandleSfx() const;
    void HandleSupportTurretAnimation();
    void PlayBuffAnimation();
    void PlayIdleAnimation();

    std::vector<Ref<BuffDetector>> buffDetectors;
    std::vector<Ref<RangeRadius>> allRangeRadius;
    std::vector<Ref<Transform>> rotationRingsA, rotationRingsB, rotationCores, bodyParts;
    Prefab lineRendererTemplate;
    OptionalRef<ParticleSystem> buffAnimationParticle;
    Ref<Transform> connectionLineFirePoint;
    OptionalRef<SupportBuffController> buffController;
    OptionalRef<SupportFeedback> supportFeedback;
    float buffRotationSpeed = 180;
    Vec3 buffScalePulse{0.018f, 0.045f, 0.018f};
    float buffPulseDuration = 2.4f;
    Ease buffPulseEase = Ease::InOutSine;
    Vec3 lineEndPointOffset{0, 0.4f, 0};
    float lineRangeThreshold = 2;
    FIELDS(buffDetectors, allRangeRadius, rotationRingsA, rotationRingsB, rotationCores, bodyParts,
           lineRendererTemplate, buffAnimationParticle, connectionLineFirePoint, buffController, supportFeedback,
           buffRotationSpeed, buffScalePulse, buffPulseDuration, buffPulseEase, lineEndPointOffset, lineRangeThreshold)

    /// In the order in which they were found.
    std::vector<Link> buffedTurrets;
    /// A pass that ends with more lines than this plays the connection sound.
    int _buffLineCount = 0;
    float rotationSpeed = 0;
    Tween buffAnimationSequence;
    bool isLeaving = false;
};

} // namespace battle
