/*
 * Carries a tower through its life on the board: set-up, placement, upgrades and removal. Init
 * merges the kind's design with the record of the current battle, CheckDetect previews a spot, and
 * PlaceItem lands the tower on an extra range or on the ground before buffs are sought. typeStats
 * holds the kind's stats, and RebuildStats follows each change of them. RemoveTurret only starts
 * the end; the object is destroyed when the removal animation completes.
 */
#include "battle/turrets/towers/BaseTurret.h"

#include "app/sound/SoundManager.h"
#include "battle/board/LevelManager.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/items/ExtraRange.h"
#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/items/detectors/BaseDetector.h"
#include "battle/turrets/towers/RangeRadius.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/turrets/towers/TurretSupport.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/records/CardItems.h"
#include "data/save/PlayerData.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {
constexpr int kMaxTurretDisplayLevel = 6;
}

REGISTER_COMPONENT(BaseTurret)

DamageSourceInfo DamageSourceInfo::FromTurret(const BaseTurret* turret) {
    if (!turret) return None;
    // level counts from 0, so a tower at level 5 is shown as 6 of 6.
    return {.SourceKind = DamageSourceKind::Turret,
            .TurretType = turret->TurretType(),
            .DisplayLevel = turret->UpgradeLevel() + 1,
            .MaxDisplayLevel = kMaxTurretDisplayLevel,
            .SourceObject = turret->Owner()};
}

float BaseTurret::RangeModifier() {
    return BaseWeapon::RangeModifier();
}

bool BaseTurret::IsBeingRestored() {
    const Ref<LevelManager> board = LevelManager::Instance();
    return board && board->isRestoring;
}

void BaseTurret::Init() {
    DeckItem::Init();
    const std::shared_ptr<TurretItemData> design = AppData::Instance()->GetTurretItemDataByType(turretType);
    if (!design) throw std::logic_error("the tower's kind has no design record");
    // A copy, so that the starting stats do not overwrite the shared design record.
    TurretItemData own = *design;
    own.stats = InitialStats(turretType, design->stats);

    const PlacedTurretData* record = TurretManager::Instance()->FindRecord(turretType);
    level = record ? record->currentLevel : 0;
    const TurretItemPtr card = CurrentPlayerData().GetTurretItemByType(turretType);
    if (weapon) weapon->Bind(this);
    SetClassType(card ? card->classType : design->classType);
    Initialize(own);

    // The checker needs its layer and ray length before CheckDetect queries it.
    placementChecker->Init(safeLayer, rayDistance);
    CheckDetect();
    view->SetLocalPosition(defaulLocalPosition + defaulLocalOffset);
    ShowViewTier();
}

void BaseTurret::Initialize(const TurretItemData& data) {
    turretData = data;
    typeStats = data.stats;
    // The records are taken by reference, so a stat added here stays in the manager's list. Only
    // missing stats are added; values that the record already has are kept, and they replace the
    // design's in typeStats.
    for (PlacedTurretData& record : TurretManager::Instance()->placedTurretsData) {
        if (record.turretType != turretType) continue;
        // A record from an older saved run may lack stats that the kind has gained since.
        for (const StatData& stat : data.stats) {
            if (!FindStat(record.stats, stat.statType)) record.stats.push_back(stat);
        }
        typeStats = record.stats;
    }
    RebuildStats();
    ActiveRangeRadius(false, 0);
}

void BaseTurret::SetClassType(ClassType value) {
    classType = value;
    if (weapon) weapon->SetClassType(value);
}

void BaseTurret::UpgradeTurret(const StatList& stats) {
    PlayUpgradeAnimation();
    if (levelUpParticle) levelUpParticle->Play();
    typeStats = stats;
    RebuildStats();
    ActiveRangeRadius(false, 0);
    // Raised before ShowViewTier, which picks the model from it.
    ++level;
    ShowViewTier();
    app::PlaySfx(EClipType::UpgradeTurret);
    DetectBuffs();
}

bool BaseTurret::CanPlace() {
    return placementChecker->DetectCanPlace();
}

std::string_view BaseTurret::Refusal() const {
    return placementChecker->Refusal();
}

std::vector<Vec3> BaseTurret::AllowedCells() const {
    std::vector<Vec3> cells = RoadCells();
    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles())
        if (tile->IsActive()) cells.push_back(tile->Position());
    // An empty refusal means that the cell is allowed. Road cells and active tiles are gathered
    // alike, and the checker sorts out which of them suit this kind.
    std::erase_if(cells, [this](Vec3 cell) { return !placementChecker->RefusalAt(cell).empty(); });
    return cells;
}

Vec3 BaseTurret::TryQualifiedPlacing() {
    for (const Vec3& tile : CandidateTiles(ViewPointOf(MainCamera()))) {
        if (TrySpot(tile)) return Position();
    }
    const Ref<PathManager> paths = PathManager::Instance();
    // Reached when no candidate fits. This cell is not tried with TrySpot, so the returned
    // position is no proof that the tower may stand there.
    SetPlacementPosition(CellBeforeEnd(paths->GetEndPositionFirstPath(), paths->GetlastRoadPosition()));
    return Position();
}

void BaseTurret::CheckDetect() {
    if (!isPlaced && ShouldFaceRoadDuringPlacement()) RotateTowardsNearestRoad();
    placementChecker->CheckDetect();
    OnCheckDetect();
    PreviewRange(placementChecker->DetectCanPlace());
}

void BaseTurret::PreviewRange(bool canPlace) {
    if (!canPlace) {
        // A placed tower is turned by what its reach shows.
        if (!IsInspected() && turretType != data::TurretType::WindBlower) HideCircles();
        return;
    }
    // A tower that is being moved shows what it would have there, without the bonus that it had.
    const Ref<ExtraRange> piece = ExtraRange::FindUnder(Position());
    ActiveRangeRadius(true, baseRadius);
    if (!piece || !piece->Accepts(turretType)) return ActiveExtraRangeRadius(false, 0);
    // Without a bonus yet, the reach is worked out from the piece; with one, radius already
    // includes it, and adding it again would show too wide a circle.
    ActiveExtraRangeRadius(true,
                           modifiedStats.empty() ? piece->GetNextLevelTurretRange(*this) + RangeModifier() : radius);
}

Task<> BaseTurret::PlaceItem() {
    co_await DeckItem::PlaceItem();
    placementChecker->Disable();
    // A moved tower lets go of its old piece before it claims another. If it lands on the same
    // piece again, LandOn simply takes it back.
    LeaveExtraRange();
    const Ref<ExtraRange> piece = ExtraRange::FindUnder(Position());
    if (piece && piece->Accepts(turretType)) {
        co_await LandOn(piece);
    } else {
        co_await LandOnGround();
    }

    DetectBuffs();
    // The loop walks a copy, so a change to the manager's list during CheckForNewTurrets cannot
    // upset it.
    for (const Ref<TurretSupport>& support : std::vector(TurretManager::Instance()->GetAllSupportTurrets()))
        support->CheckForNewTurrets();
    Placed();
}

void BaseTurret::LeaveExtraRange() {
    for (const Ref<BaseMisc>& item : TurretManager::Instance()->Miscs()) {
        const Ref<ExtraRange> piece = item.As<ExtraRange>();
        if (piece && piece->SelectedTurret() == this) piece->SetTurret({});
    }
}

Task<> BaseTurret::LandOn(Ref<ExtraRange> piece) {
    piece->SetTurret(this);
    piece->HideCircles();
    HideCircles();
    // The tower still has the bonus from before, and going on would raise its range a second time.
    if (!modifiedStats.empty()) co_return;
    co_await PlaceAnimationAsync(extraRangeTurretOffset);
    // The piece can be destroyed while the animation is awaited, so it is tested again before its
    // modifier is read.
    if (!piece) co_return;
    ModifyStatExtraRange(StatTypes::AttackRange, piece->StatModifier());
    ModifyStatExtraRange(StatTypes::MaxAttackRange, piece->StatModifier());
}

Task<> BaseTurret::LandOnGround() {
    // Must come before RestOffset, which treats any remaining bonus as a reason to rest at the
    // raised height.
    RemoveExtraRangeStats();
    HideCircles();
    co_await PlaceAnimationAsync(RestOffset());
}

void BaseTurret::CancelPLacement() {
    DeckItem::CancelPLacement();
    placementChecker->Disable();
    HideCircles();
    app::PlaySfx(EClipType::Cancel);
}

void BaseTurret::SetPlacementCheckerState(bool state) {
    if (!state) return placementChecker->Disable();
    placementChecker->Enable();
    placementChecker->UpdateVisuals(true);
}

void BaseTurret::RemoveTurret() {
    // Set before Removing fires: from here on IsBuffable is false, so a support tower that
    // searches again in response does not pick this one.
    isBeingRemoved = true;
    Removing();
    if (weapon) {
        weapon->StopWeapon();
        weapon->SetEnabled(false); // or it would start again while the tower crumbles
    }
    // Both tweens move the view, which the removal animation is about to take over.
    moveTween.Stop();
    shakeTween.Stop();
    if (groundImpactEffect) groundImpactEffect->Play();
    removal.Play(view).OnComplete(this, [this] {
        // Listeners are told while the tower's object still exists.
        DeletedTurret();
        Owner()->Destroy();
    });
}

void BaseTurret::OnDestroyed() {
    Destroyed(this);
    Destroyed.Clear();
}

} // namespace battle
