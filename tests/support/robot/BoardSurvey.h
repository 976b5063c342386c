#pragma once

#include "foundation/Prelude.h"

namespace battle {
class BaseTurret;
class Road;
} // namespace battle

namespace data {
struct TurretItemData;
}

namespace support {

/// Where and how a held road piece is to be laid.
struct RoadPlan {
    engine::Vec3 origin{0};
    /// From its present turn.
    int quarterTurns = 0;
    float score = 0;
};

/// One look at the board, as a player takes before a card: where the roads run, what is free, and which places are
/// worth most. It changes nothing.
class BoardSurvey {
public:
    BoardSurvey();

    int RoadLength() const { return static_cast<int>(road.size()); }
    /// The free cells beside a road.
    int RoadsideRoom() const;
    /// The free tiles around the most cramped open end.
    int RoomToBuildRoad() const;
    /// False when a tower that needs a bend, a straight or neighbours would find none.
    bool HasUseFor(const data::TurretItemData& tower) const;

    /// The best first, or for an idle player the most useless.
    std::vector<engine::Vec3> SpotsFor(const battle::BaseTurret& tower, bool isIdle) const;
    /// The ways in which the piece lengthens a path, the best first.
    std::vector<RoadPlan> PlansFor(const battle::Road& piece) const;
    /// Tiles at the rim of the board, those nearest an open end first.
    std::vector<engine::Vec3> SpotsForField() const;

private:
    struct RoadCell {
        engine::Vec3 position{0};
        int path = 0;
        int fromHall = 0;
        /// How many towers can hurt those who walk on it.
        int guards = 0;
    };
    struct Lane {
        engine::Vec3 openEnd{0};
        /// The cell beyond the open end.
        engine::Vec3 next{0};
        /// Its share of the enemies, set against the towers that it has.
        float need = 0;
    };

    const RoadCell* RoadAt(engine::Vec3 cell) const;
    int FreeTilesNear(engine::Vec3 cell, float distance) const;
    float Coverage(const battle::BaseTurret& tower, engine::Vec3 cell) const;
    float LineOfFire(engine::Vec3 cell) const;
    float Headwind(engine::Vec3 cell) const;
    /// Empty for a tower that only needs a road in its range.
    std::optional<float> SpecialWorth(const data::TurretItemData& tower, engine::Vec3 cell) const;
    float Worth(const battle::BaseTurret& tower, engine::Vec3 cell) const;
    float DistanceToRoad(engine::Vec3 cell) const;
    float DistanceToOpenEnd(engine::Vec3 cell) const;
    std::optional<float> ScoreRoad(const std::vector<engine::Vec3>& cells, engine::Vec3 next) const;

    std::vector<RoadCell> road;
    std::vector<Lane> lanes;
    std::vector<engine::Vec3> freeTiles;
};

} // namespace support
