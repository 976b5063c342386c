#pragma once

#include "foundation/Prelude.h"

namespace menu {

class ProfileStatTile;

/// The profile's card of what the player has played most and has collected.
class ProfileCampaignCard : public Component {
public:
    void UpdateView();

private:
    std::vector<Ref<ProfileStatTile>> tiles;
    FIELDS(tiles)
};

} // namespace menu
