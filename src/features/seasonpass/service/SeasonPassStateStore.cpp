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
    hasPendingSave = true;
    if (!State()) co_return false;
    bool saved = co_await Hub().TrySaveProfile();
    // A request that a newer one superseded answers false too, and that is no failure to tell the player of.
    if (!saved) saved = co_await Hub().TrySaveProfile();
    hasPendingSave = !saved;
    co_return saved;
}

} // namespace features
