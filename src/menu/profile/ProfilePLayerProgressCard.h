#pragma once

#include "foundation/Prelude.h"

namespace menu {

class ProfileStatTile;

/// The profile's card of how far the player has come in each game mode.
class ProfilePLayerProgressCard : public Component {
public:
    void UpdateView();

private:
    std::vector<Ref<ProfileStatTile>> tiles;
    FIELDS(tiles)
};

} // namespace menu
