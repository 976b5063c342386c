#pragma once

#include "data/enums/BoardTypes.h"
#include "foundation/Prelude.h"

#include <map>

namespace battle {

/// Dresses every open side of the board's tiles with a piece of cliff. A piece's origin is the middle of its side, and
/// it faces +z, out over the drop.
class IslandRim : public Component {
public:
    /// Adds what is missing, and removes the pieces that new tiles have covered. Some carry an ornament.
    void Fit(const std::vector<Vec2i>& cells, WeatherType weather);

private:
    /// What stands on ledges round an island of that weather, taken in turn, and what pours from its near side.
    struct OrnamentSet {
        WeatherType weatherType = WeatherType::None;
        std::vector<Prefab> ornaments;
        std::vector<Prefab> falls;
        FIELDS(weatherType, ornaments, falls)
    };

    /// A cell's x and z, and the quarter turns from +z to the side.
    using Side = std::tuple<int, int, int>;

    Prefab NextOrnament(const OrnamentSet& set, int turns);
    Ref<SceneObject> Dress(const Side& side, const Prefab& ornament) const;

    Prefab pieceTemplate;
    std::vector<Prefab> cliffs;
    std::vector<OrnamentSet> ornamentSets;
    /// One in so many of the sides with room for it has an ornament.
    int ornamentSpacing = 2;
    FIELDS(pieceTemplate, cliffs, ornamentSets, ornamentSpacing)

    std::map<Side, Ref<SceneObject>> pieces;
    size_t roomySides = 0;
    size_t nearSides = 0;
};

} // namespace battle
