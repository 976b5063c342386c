#include "online/cloudsave/CloudProfile.h"

#include "data/CurrentSave.h"
#include "data/save/KeptSaves.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace online::CloudProfile {
namespace {

constexpr auto kOwnerKey = "CloudProfileOwner";

void SetOwner(const std::string& playerId) {
    Device().preferences->SetString(kOwnerKey, playerId);
    Device().preferences->Flush();
}

/// Until it is settled, the profile itself tells, for every player reckons in it at once.
std::string LikelyOwner() {
    const std::string owner = Owner();
    return owner.empty() ? CurrentProfile().loan.playerId : owner;
}

} // namespace

std::string Owner() {
    return Device().preferences->GetString(kOwnerKey);
}

void EnsureOwner() {
    if (!Device().preferences->HasKey(kOwnerKey)) SetOwner(CurrentAccount().gameCenterId.value_or(""));
}

void ForgetOwner() {
    SetOwner("");
}

void SettleWith(const std::string& playerId) {
    SetOwner(playerId);
    RunGuarded({}, [&] { KeptSaves::DropProfile(playerId); });
}

bool IsAnothers(const std::string& playerId) {
    const std::string owner = LikelyOwner();
    return !playerId.empty() && !owner.empty() && owner != playerId;
}

void KeepForReturn(const std::string& nextPlayerId) {
    if (IsAnothers(nextPlayerId)) KeptSaves::Keep(CurrentProfile(), LikelyOwner());
}

} // namespace online::CloudProfile
