/*
 * Reads the season's state from the loaded profile and saves it with that profile, keeping a flag
 * until a save succeeds.
 */
#include "features/seasonpass/service/SeasonPassStateStore.h"

#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"

namespace features {

Task<bool> ISeasonPassStateStore::RetryPendingSaveAsync() {
    if (!HasPendingSave()) co_return true;
    co_return co_await SaveAsync();
}

SeasonPassProfileState* DataHubSeasonPassStateStore::State() const {
    const DataHub* hub = FindHub();
    return hub && hub->userProfile ? &hub->userProfile->seasonPassState : nullptr;
}

Task<bool> DataHubSeasonPassStateStore::SaveAsync() {
    // Set before anything can fail, so that a missing profile or an exception leaves the save
    // pending.
    hasPendingSave = true;
    if (!State()) co_return false;
    const bool saved = co_await Hub().TrySaveProfileOrNewer();
    hasPendingSave = !saved;
    co_return saved;
}

} // namespace features
