#pragma once

#include "data/enums/BoardTypes.h"
#include "foundation/Prelude.h"

namespace data {

struct RoadObject {
    Vec3 position{};
    Quat rotation = kNoRotation;
    RoadType roadType = RoadType::None;
    FIELDS(position, rotation, roadType)
};

struct MainHallObject {
    Vec3 position{};
    Quat rotation = kNoRotation;
    FIELDS(position, rotation)
};

struct MiscObject {
    Vec3 position{};
    Quat rotation = kNoRotation;
    ObstacleTypes obstacleType = ObstacleTypes::None;
    FIELDS(position, rotation, obstacleType)
};

/// One board. It is authored as a character `map`, from which `ReadLayoutMap` fills everything else.
struct LevelLayout {
    std::string name;
    std::vector<std::string> map;
    FIELDS(name, map)

    MainHallObject mainHallObject;
    std::vector<Vec3> tilesPosition;
    /// The pieces of each path, starting at the main hall.
    std::vector<RoadObject> roadObjects;
    std::vector<RoadObject> secondRoadObjects;
    std::vector<RoadObject> nonPathRoadObjects;
    std::vector<MiscObject> miscObjects;
    /// The open end of each path.
    std::vector<Vec3> entryPoints;

    void OnDeserialized();
    int PathCount() const { return secondRoadObjects.empty() ? 1 : 2; }
};

struct LayoutConfig {
    std::vector<LevelLayout> levelLayouts;
    FIELDS(levelLayouts)

    /// Only the first layout is consulted.
    bool IsSinglePath() const { return levelLayouts.at(0).secondRoadObjects.empty(); }
};

} // namespace data
