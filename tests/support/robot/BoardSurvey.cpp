/*
 * Surveys the board of a running battle and ranks the places for towers, traps, roads and new
 * fields. The constructor records the road cells with their guards, the lanes with their open ends
 * and need, and the free tiles; the scoring methods work on these lists. Helpers such as IsTaken
 * and GuardsOf ask the live battle instead, so a survey kept after something was built would mix
 * old and new. SpotsFor, PlansFor and SpotsForField return their candidates best first.
 */
#include "support/robot/BoardSurvey.h"

#include "battle/board/LevelManager.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "engine/physics/Physics.h"

#include <ranges>

namespace support {

using namespace battle;

namespace {

const Vec3 kSides[] = {{1, 0, 0}, {-1, 0, 0}, {0, 0, 1}, {0, 0, -1}};
// Cells are one unit apart. 1.1 takes in the four side neighbours, 1.5 also the diagonal ones at
// 1.41, and 2.3 also the cells two steps away and those at 2.24.
constexpr float kNeighbourDistance = 1.1f;
constexpr float kDiagonalDistance = 1.5f;
constexpr float kRoomDistance = 2.3f;
/// What a place is still worth where the road is to go next.
constexpr float kInTheWayFactor = 0.35f;
constexpr float kGuardBonus = 0.25f;
/// For each cell from the hall: few enemies live to meet a trap behind the towers.
constexpr float kTrapForwardBonus = 0.2f;
constexpr float kHallDefence = 3;
constexpr float kDeadEndPenalty = 4;
constexpr float kRoomBonus = 0.2f;
constexpr float kLaterSlotWorth = 0.3f;
constexpr float kBoostFactor = 1.5f;

bool Holds(Vec3 cell, LayerMask layers) {
    constexpr float kHeight = 5;
    // The ray starts 5 above the ground and is 10 long, so it finds colliders down to 5 below it.
    return Physics::Raycast({WithY(cell, kHeight), kDown}, 2 * kHeight, layers).has_value();
}

bool IsTaken(Vec3 cell) {
    return Holds(cell, LayerMask::Of({"Road", "Misc", "Hall", "Tower"}));
}

bool IsTile(Vec3 cell) {
    return Holds(cell, LayerMask::Of({"Tile"}));
}

// Told by where it may be placed: a tower whose safe layer is just the road stands on the road
// itself.
bool IsTrap(const BaseTurret& tower) {
    return tower.SafeLayer() == LayerMask::Of({"Road"});
}

bool Reaches(const BaseTurret& tower, Vec3 from, Vec3 target) {
    const float distance = DistanceXZ(from, target);
    if (IsTrap(tower)) return distance < 0.5f;
    const float least = tower.HasStat(StatTypes::MinAttackRnage) ? tower.StatValueOf(StatTypes::MinAttackRnage) : 0;
    // The reach is taken as at least 1.5, so that a tower with a smaller radius still counts for
    // the cells around it.
    return distance >= least && distance <= std::max(tower.Radius(), kDiagonalDistance);
}

// Utility towers and those that hit only air targets do not count as guards.
int GuardsOf(Vec3 cell) {
    const auto reaches = [cell](const Ref<BaseTurret>& tower) {
        const TurretItemData& kind = tower->TurretData();
        return kind.classType != ClassType::Utility && kind.targetType != TargetType::Air &&
               Reaches(*tower, tower->Position(), cell);
    };
    return static_cast<int>(std::ranges::count_if(TurretManager::Instance()->Turrets(), reaches));
}

/// Those of this wave and the later ones.
int EnemiesToCome(int spawnPoint) {
    constexpr int kBossWeight = 15;
    const Ref<WaveManager> waves = WaveManager::Instance();
    int count = 0;
    // The current wave counts in full, even when part of it has been fought already. Ten enemies
    // and one boss add up to 25.
    for (const WaveData& wave : waves->CurrentWaveData() | std::views::drop(waves->CurrentWaveIndex())) {
        for (const WaveEnemyData& group : wave.waveEnemyDatas)
            count += group.spawnPoint == spawnPoint ? group.count : 0;
        for (const WaveBossData& group : wave.waveBossDatas)
            count += group.spawnPoint == spawnPoint ? kBossWeight * group.count : 0;
    }
    return count;
}

/// Where a support tower's first two slots reach.
bool IsAbreast(Vec3 one, Vec3 other) {
    return CellOf(one).y == CellOf(other).y && DistanceXZ(one, other) < kNeighbourDistance;
}

float TowersToBoost(Vec3 cell) {
    float worth = 0;
    for (const Ref<BaseTurret>& tower : TurretManager::Instance()->Turrets()) {
        // Towers without damage, those that cannot be buffed and those that already are gain
        // nothing from another support tower. One tower abreast and one on the diagonal give 1.3.
        if (!tower->HasStat(StatTypes::Damage) || !tower->IsBuffable() || tower->IsBuffed()) continue;
        if (DistanceXZ(tower->Position(), cell) > kDiagonalDistance) continue;
        worth += IsAbreast(tower->Position(), cell) ? 1 : kLaterSlotWorth;
    }
    return worth;
}

bool IsBoosted(Vec3 cell) {
    const auto boosts = [cell](const Ref<BaseTurret>& support) { return IsAbreast(support->Position(), cell); };
    return std::ranges::any_of(TurretManager::Instance()->GetTurretsByType(TurretType::Support), boosts);
}

template <class Score>
std::vector<Vec3> BestFirst(const std::vector<Vec3>& cells, Score score) {
    std::vector<std::pair<float, Vec3>> scored;
    for (const Vec3& cell : cells)
        scored.emplace_back(score(cell), cell);
    // A stable sort keeps equal cells in the order in which they came, so the same board gives the
    // same choice.
    std::ranges::stable_sort(scored, std::greater(), [](const auto& entry) { return entry.first; });
    std::vector<Vec3> sorted;
    for (const auto& entry : scored)
        sorted.push_back(entry.second);
    return sorted;
}

// One turn takes (x, z) to (z, -x), so (1, 0) becomes (0, -1). The height is set to 0 even without
// a turn.
Vec3 Turned(Vec3 offset, int quarterTurns) {
    for (int turn = 0; turn < quarterTurns; ++turn)
        offset = {offset.z, 0, -offset.x};
    return WithY(offset, 0);
}

} // namespace

BoardSurvey::BoardSurvey() {
    const Ref<PathManager> paths = PathManager::Instance();
    for (int index = 0; index < paths->PathCount(); ++index) {
        const Path& path = paths->Paths()[index];
        // Starting from the hall's own share keeps the divisor below above zero on a lane that
        // nobody guards.
        float defence = kHallDefence;
        int fromHall = 0;
        for (const Ref<Transform>& segment : path.Segments()) {
            const Vec3 cell = SnapToCell(segment->Position());
            road.push_back({cell, index, fromHall++, GuardsOf(cell)});
            defence += static_cast<float>(road.back().guards);
        }
        // Spawn points count from one, hence the index plus one. With 23 enemies to come and 5
        // guards counted, the need is 24 / 8 = 3. The extra 1 keeps it above zero when no enemy is
        // left.
        const float need = static_cast<float>(1 + EnemiesToCome(index + 1)) / defence;
        lanes.push_back({paths->GetEndPosition(index), SnapToCell(paths->GetEndFreePositionPath(path)), need});
    }
    // There must be at least one lane. The neediest gets 1 and the others their share of it: 3 and
    // 1.5 become 1 and 0.5.
    const float mostNeed = std::ranges::max(lanes, {}, &Lane::need).need;
    for (Lane& lane : lanes)
        lane.need /= mostNeed;

    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles()) {
        const Vec3 cell = SnapToCell(tile->Position());
        if (IsTile(cell) && !IsTaken(cell)) freeTiles.push_back(cell);
    }
}

// Positions are compared exactly, so the cell has to be a snapped one. Null when no road lies
// there.
const BoardSurvey::RoadCell* BoardSurvey::RoadAt(Vec3 cell) const {
    const auto found = std::ranges::find(road, cell, &RoadCell::position);
    return found == road.end() ? nullptr : &*found;
}

int BoardSurvey::FreeTilesNear(Vec3 cell, float distance) const {
    const auto isNear = [&](Vec3 tile) { return DistanceXZ(tile, cell) <= distance; };
    return static_cast<int>(std::ranges::count_if(freeTiles, isNear));
}

// The road must not be empty, since a minimum of nothing is undefined; the same goes for the lanes
// in the next method.
float BoardSurvey::DistanceToRoad(Vec3 cell) const {
    return std::ranges::min(road |
                            std::views::transform([&](const RoadCell& at) { return DistanceXZ(at.position, cell); }));
}

float BoardSurvey::DistanceToOpenEnd(Vec3 cell) const {
    return std::ranges::min(lanes |
                            std::views::transform([&](const Lane& lane) { return DistanceXZ(lane.next, cell); }));
}

int BoardSurvey::RoadsideRoom() const {
    const auto isRoadside = [this](Vec3 tile) { return DistanceToRoad(tile) < kNeighbourDistance; };
    return static_cast<int>(std::ranges::count_if(freeTiles, isRoadside));
}

int BoardSurvey::RoomToBuildRoad() const {
    const auto room = [this](const Lane& lane) { return FreeTilesNear(lane.next, kDiagonalDistance); };
    // The tightest lane decides, as a road that can still grow elsewhere does not help it.
    return std::ranges::min(lanes | std::views::transform(room));
}

float BoardSurvey::Coverage(const BaseTurret& tower, Vec3 cell) const {
    float covered = 0;
    for (const RoadCell& at : road) {
        // A cell counts by its lane's need: three cells of a lane with need 1 and two of one with
        // 0.5 give 4.
        if (Reaches(tower, cell, at.position)) covered += lanes[at.path].need;
    }
    return covered;
}

/// The longest straight that a tower here looks along.
float BoardSurvey::LineOfFire(Vec3 cell) const {
    float longest = 0;
    for (const Vec3& side : kSides) {
        float run = 0;
        // Starts at the neighbour and ends at the first cell without road, so a side that does not
        // begin with road gives 0.
        for (Vec3 ahead = cell + side; RoadAt(ahead); ahead += side)
            run += lanes[RoadAt(ahead)->path].need;
        longest = std::max(longest, run);
    }
    return longest;
}

/// A gust passes those who cross it and hurries those who walk away, so it must meet them head on, and is worth as
/// much as the fire that it holds them in. Between two roads the blower may turn to either.
float BoardSurvey::Headwind(Vec3 cell) const {
    std::vector<float> worths;
    for (const Vec3& side : kSides) {
        const RoadCell* near = RoadAt(cell + side);
        if (!near) continue;
        const RoadCell* far = RoadAt(cell + 2.0f * side);
        // Enemies walk towards the hall, from the higher number to the lower. A near cell 4 with a
        // far cell 5 of the same path means that they come straight at the blower.
        const bool isHeadOn = far && far->path == near->path && far->fromHall == near->fromHall + 1;
        worths.push_back(isHeadOn ? lanes[near->path].need * static_cast<float>(far->guards) : 0);
    }
    // The worst side counts, because the blower may turn to it: a single neighbouring road that is
    // not head on makes the place worth 0.
    return worths.empty() ? 0 : std::ranges::min(worths);
}

// Nothing for ordinary towers, which Worth then judges by their coverage.
std::optional<float> BoardSurvey::SpecialWorth(const TurretItemData& tower, Vec3 cell) const {
    if (tower.turretType == TurretType::Support) return TowersToBoost(cell);
    if (tower.turretType == TurretType::WindBlower) return Headwind(cell);
    if (tower.faceRoadOnSpawn) return LineOfFire(cell);
    return std::nullopt;
}

bool BoardSurvey::HasUseFor(const TurretItemData& tower) const {
    // An ordinary tower counts as 1, so any free tile will do. A support tower needs one tower
    // abreast or enough others: three on the diagonal give only 0.9.
    return std::ranges::any_of(freeTiles, [&](Vec3 tile) { return SpecialWorth(tower, tile).value_or(1) >= 1; });
}

float BoardSurvey::Worth(const BaseTurret& tower, Vec3 cell) const {
    const float boost = tower.IsBuffable() && IsBoosted(cell) ? kBoostFactor : 1;
    if (IsTrap(tower)) {
        // A trap's cell must be a road cell, or there is nothing to dereference; SpotsFor passes
        // no others.
        const RoadCell& at = *RoadAt(cell);
        // With need 1, two guards and five cells from the hall this is 1 + 0.5 + 1 = 2.5, before
        // any boost.
        return boost * lanes[at.path].need * (1 + kGuardBonus * at.guards + kTrapForwardBonus * at.fromHall);
    }
    // This covers the cell where a lane goes on and its four side neighbours.
    const float factor = DistanceToOpenEnd(cell) < kNeighbourDistance ? kInTheWayFactor : 1;
    return boost * factor * SpecialWorth(tower.TurretData(), cell).value_or(Coverage(tower, cell));
}

std::vector<Vec3> BoardSurvey::SpotsFor(const BaseTurret& tower, bool isIdle) const {
    std::vector<Vec3> cells;
    if (IsTrap(tower)) {
        for (const RoadCell& at : road) {
            if (!Holds(at.position, LayerMask::Of({"Tower"}))) cells.push_back(at.position);
        }
    } else {
        for (const Vec3& tile : freeTiles) {
            // A tile qualifies only next to something that is already built.
            const bool hasNeighbour = std::ranges::any_of(kSides, [&](Vec3 side) { return IsTaken(tile + side); });
            // A distance of 0 is the very cell that the road needs next, so it is left out
            // altogether and not just marked down.
            if (hasNeighbour && DistanceToOpenEnd(tile) > 0) cells.push_back(tile);
        }
    }
    // An idle tower goes far from the road and where it covers least, which leaves the good places
    // to others.
    if (isIdle) return BestFirst(cells, [&](Vec3 cell) { return DistanceToRoad(cell) - Coverage(tower, cell); });
    return BestFirst(cells, [&](Vec3 cell) { return Worth(tower, cell); });
}

std::optional<float> BoardSurvey::ScoreRoad(const std::vector<Vec3>& cells, Vec3 next) const {
    // No cell of the piece may overlap anything, but a single one on a tile is enough; the others
    // may lie beyond the tiles.
    if (std::ranges::any_of(cells, IsTaken) || std::ranges::none_of(cells, IsTile)) return std::nullopt;
    float score = kRoomBonus * FreeTilesNear(next, kRoomDistance) - (IsTaken(next) ? kDeadEndPenalty : 0);
    for (const Vec3& cell : cells)
        score += 1 + kGuardBonus * GuardsOf(cell);
    return score;
}

std::vector<RoadPlan> BoardSurvey::PlansFor(const Road& piece) const {
    const auto offsetOf = [&](const Ref<Transform>& part, int turns) {
        return Turned(part->Position() - piece.Position(), turns);
    };
    std::vector<RoadPlan> plans;
    const auto consider = [&](const Lane& lane, int turns, bool isReversed) {
        // Laying a piece from its other end reverses the order of its parts and swaps its two
        // ends.
        std::vector<Ref<Transform>> parts = piece.RoadObjects();
        if (isReversed) std::ranges::reverse(parts);
        const Vec3 nearEnd = offsetOf(isReversed ? piece.GetEndPoint() : piece.Points().front(), turns);
        const Vec3 farEnd = offsetOf(isReversed ? piece.Points().front() : piece.GetEndPoint(), turns);
        // The piece is moved so that its first part lies on the lane's next cell.
        const Vec3 origin = SnapToCell(lane.next - offsetOf(parts.front(), turns));
        // In a wrong turn the first part fits but the piece's end does not meet the road's, and
        // the plan is dropped.
        if (DistanceXZ(origin + nearEnd, lane.openEnd) > Road::kTouchDistance) return;

        std::vector<Vec3> cells;
        for (const Ref<Transform>& part : parts)
            cells.push_back(SnapToCell(origin + offsetOf(part, turns)));
        // The far end is the midpoint between the last cell and the next one, so mirroring the
        // last cell gives the next: a cell at 4 with its end at 4.5 leads to 5.
        const Vec3 next = SnapToCell(2.0f * (origin + farEnd) - cells.back());
        // The neediest lane doubles the score, and one with need 0.5 gives 1.5 times.
        if (const auto score = ScoreRoad(cells, next)) plans.push_back({origin, turns, *score * (1 + lane.need)});
    };
    for (const Lane& lane : lanes) {
        for (int turns = 0; turns < std::ssize(kSides); ++turns) {
            consider(lane, turns, false);
            consider(lane, turns, true);
        }
    }
    std::ranges::stable_sort(plans, std::greater(), &RoadPlan::score);
    return plans;
}

std::vector<Vec3> BoardSurvey::SpotsForField() const {
    // Neither a tile nor anything built, so a new field could grow there.
    const auto isVoid = [](Vec3 cell) { return !IsTile(cell) && !IsTaken(cell); };
    std::vector<Vec3> rim;
    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles()) {
        const Vec3 cell = SnapToCell(tile->Position());
        if (std::ranges::any_of(kSides, [&](Vec3 side) { return isVoid(cell + side); })) rim.push_back(cell);
    }
    // The distance is negated because BestFirst puts the highest first: the rim nearest to an open
    // end leads.
    return BestFirst(rim, [this](Vec3 cell) { return -DistanceToOpenEnd(cell); });
}

} // namespace support
