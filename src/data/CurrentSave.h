#pragma once

#include "data/DataHub.h"
#include "data/save/UserAccount.h"
#include "data/save/UserProfile.h"

// Short ways to the save in force. A load replaces the roots and a merge the inventory, so keep none of these
// references across a wait. Each throws if what it leads to does not exist yet.
namespace data {

/// The facade's hub; null before the facade exists.
DataHub* FindHub();
DataHub& Hub();

UserProfile& CurrentProfile();
UserAccount& CurrentAccount();
PlayerData& CurrentPlayerData();
PlayerInventory& CurrentInventory();
ProgressionData& CurrentProgression();
/// The deck in use. A stored index that names no deck falls back to the first.
PlayerDeckItem& CurrentDeck();

} // namespace data
