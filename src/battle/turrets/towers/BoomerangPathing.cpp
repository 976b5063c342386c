/*
 * Finds which way a boomerang has the longest unbroken line of road. World positions become grid
 * cells, and runs are counted by stepping from cell to cell through a list of road cells that is
 * shared by all calls within a frame.
 */
#include "battle/turrets/towers/BoomerangPathing.h"

#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"

#include <algorithm>

namespace battle {

namespace {

struct RoadCells {
    int64_t lastBuildFrame = -1;
    std::vector<Vec2i> RoadTiles;
};

/// Gathered once a frame, however many towers ask.
const std::vector<Vec2i>& BuildRoadTiles() {
    static RunState<RoadCells> roads;
    // The exchange stamps the current frame and yields the previous stamp, so a second call in the
    // same frame returns the finished list.
    if (std::exchange(roads->lastBuildFrame, Time::Frame()) == Time::Frame()) return roads->RoadTiles;
    roads->RoadTiles.clear();
    if (!PathManager::Instance()) return roads->RoadTiles;
    for (const Ref<Road>& road : PathManager::Instance()->AllRoads()) {
        for (const Ref<Transform>& segment : road->RoadObjects())
            roads->RoadTiles.push_back(CellOf(segment->Position()));
    }
    return roads->RoadTiles;
}

} // namespace

std::optional<int> BoomerangPathing::TryGetOutboundTileCount(Vec3 origin, Vec3 forward) {
    const Vec2i step = GetCardinalDirection(forward);
    // A zero step would never leave its cell, and the loop below would not end on a road.
    if (step == Vec2i(0)) return {};
    const std::vector<Vec2i>& roadTiles = BuildRoadTiles();
    int count = 0;
    for (Vec2i cell = ToGrid(origin) + step; std::ranges::find(roadTiles, cell) != roadTiles.end(); cell += step)
        ++count;
    return count > 0 ? std::optional(count) : std::nullopt;
}

std::optional<int> BoomerangPathing::TryFindBestRotation(Vec3 origin) {
    const std::array kQuarterTurns{kForward, kRight, -kForward, -kRight};
    std::optional<int> best;
    int longest = 0;
    for (int turn = 0; turn < std::ssize(kQuarterTurns); ++turn) {
        const int run = TryGetOutboundTileCount(origin, kQuarterTurns[turn]).value_or(0);
        // Only a longer run replaces the best, so the earlier turn wins a tie: runs of 2, 5, 5 and
        // 0 give turn 1.
        if (run <= longest) continue;
        longest = run;
        best = turn;
    }
    return best;
}

Vec2i BoomerangPathing::ToGrid(Vec3 position) {
    return CellOf(position);
}

Vec2i BoomerangPathing::GetCardinalDirection(Vec3 forward) {
    return CellOf(Normalized(SnapToCell(forward)));
}

} // namespace battle
