/*
 * Translates between tutorial keys and old integer ids through one ordered table. Both directions
 * return nullopt for a key or id outside it.
 */
#include "data/records/TutorialState.h"

#include <algorithm>

namespace data {
namespace {

constexpr int kFirstLegacyId = 1;
// The position is the id, counted from 1: Chest is 1 and Battle is 8. Reordering or inserting
// before the end would change what saved ids mean.
constexpr std::string_view kKeysInLegacyOrder[] = {
    TutorialKeys::Chest, TutorialKeys::FreeGem,        TutorialKeys::UpgradeCard,     TutorialKeys::UpgradeSkill,
    TutorialKeys::Merge, TutorialKeys::OfflineEarning, TutorialKeys::MilestoneReward, TutorialKeys::Battle,
};

} // namespace

std::optional<int> TutorialKeys::TryGetLegacyId(std::string_view key) {
    const auto found = std::ranges::find(kKeysInLegacyOrder, key);
    if (found == std::end(kKeysInLegacyOrder)) return std::nullopt;
    return kFirstLegacyId + static_cast<int>(found - std::begin(kKeysInLegacyOrder));
}

std::optional<std::string> TutorialKeys::LegacyIntIdToKey(int legacyId) {
    if (legacyId < kFirstLegacyId || legacyId >= kFirstLegacyId + std::ssize(kKeysInLegacyOrder)) return std::nullopt;
    return std::string(kKeysInLegacyOrder[legacyId - kFirstLegacyId]);
}

} // namespace data
