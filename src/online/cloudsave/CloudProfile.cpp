#include "online/cloudsave/CloudProfile.h"

#include "data/CurrentSave.h"
#include "data/save/CoverDebts.h"
#include "data/save/KeptSaves.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace online::CloudProfile {
namespace {

constexpr auto kOwnerKey = "CloudProfileOwner";
/// Names an owner who was only noted: his cloud may hold another profile.
constexpr auto kUnsettledKey = "CloudProfileUnsettled";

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

bool IsSettledWith(const std::string& playerId) {
    const bool isOnlyNoted = !playerId.empty() && Device().preferences->GetString(kUnsettledKey) == playerId;
    return Owner() == playerId && !isOnlyNoted;
}

void EnsureOwner() {
    if (Device().preferences->HasKey(kOwnerKey)) return;
    const std::string& reckonedFor = CurrentProfile().loan.playerId;
    SetOwner(reckonedFor.empty() ? CurrentAccount().gameCenterId.value_or("") : reckonedFor);
}

void NoteOwner() {
    if (!Owner().empty()) return;
    const std::string owner = LikelyOwner();
    Device().preferences->SetString(kUnsettledKey, owner);
    SetOwner(owner);
}

void ForgetOwner() {
    if (Owner().empty()) return;
    // The profile itself then tells, and must not name a guest who has only played on with it.
    const std::string& reckonedFor = CurrentProfile().loan.playerId;
    const auto account = reckonedFor.empty() || reckonedFor == Owner() ? nullptr : KeptSaves::FindAccount(Owner());
    if (account && CoverDebts(CurrentProfile(), *account)) Hub().WriteProfileNow();
    Device().preferences->DeleteKey(kOwnerKey);
    Device().preferences->Flush();
}

void SettleWith(const std::string& playerId) {
    Device().preferences->DeleteKey(kUnsettledKey);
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
