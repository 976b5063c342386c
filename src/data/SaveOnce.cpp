#include "data/SaveOnce.h"

#include "data/CurrentSave.h"
#include "data/DataHub.h"

namespace data {

namespace {

/// The cloud's profile follows its account, so that no purchase is missing there.
void SaveBoth() {
    Hub().SaveProfile();
    Hub().SaveAccount(true, [hub = Ref<DataHub>(&Hub())](bool savedToCloud) {
        if (savedToCloud && hub) hub->SaveProfile(true);
    });
}

} // namespace

void SaveOnce(const std::function<void()>& changes) {
    const Finally save([] { RunGuarded({}, SaveBoth); });
    Hub().ChangeTogether(changes);
}

} // namespace data
