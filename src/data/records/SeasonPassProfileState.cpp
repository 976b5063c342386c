/*
 * Tells and records which season pass tracks the player owns and which levels are claimed on each.
 * Reading and marking claims go through one helper that picks the track's list, so both use the
 * same one.
 */
#include "data/records/SeasonPassProfileState.h"

#include "engine/core/Strings.h"

#include <algorithm>

namespace data {
namespace {

// Returns a pointer to member, so that the const getter and the changing MarkClaimed can each
// apply it to their own object.
auto ClaimedLevelsOf(SeasonPassTrack track) {
    switch (track) {
    case SeasonPassTrack::Free:
        return &SeasonPassProfileState::claimedFreeLevels;
    case SeasonPassTrack::Epic:
        return &SeasonPassProfileState::claimedEpicLevels;
    case SeasonPassTrack::Legendary:
        return &SeasonPassProfileState::claimedLegendaryLevels;
    }
    throw std::out_of_range("track");
}

} // namespace

std::string SeasonPassRewardRecord::NormalizeId(std::string_view id) {
    // Trimming comes first, or outer spaces would turn into underscores: " Gold-Key " becomes
    // "gold_key".
    return ReplaceAll(ReplaceAll(ToLower(Trim(id)), " ", "_"), "-", "_");
}

SeasonPassRewardRecord::SeasonPassRewardRecord(std::string_view rewardId, int amount)
    : rewardId(NormalizeId(rewardId)), amount(amount) {}

SeasonPassProfileState SeasonPassProfileState::Create(std::string seasonKey) {
    SeasonPassProfileState state;
    state.seasonKey = std::move(seasonKey);
    return state;
}

bool SeasonPassProfileState::IsTrackOwned(SeasonPassTrack track) const {
    switch (track) {
    case SeasonPassTrack::Free:
        return true;
    case SeasonPassTrack::Epic:
        return epicPassOwned;
    case SeasonPassTrack::Legendary:
        return legendaryPassOwned;
    }
    // An unknown track counts as not owned here, while the claim methods throw for it.
    return false;
}

void SeasonPassProfileState::ActivateTrack(SeasonPassTrack track) {
    if (track == SeasonPassTrack::Epic) epicPassOwned = true;
    if (track == SeasonPassTrack::Legendary) legendaryPassOwned = true;
}

const std::vector<int>& SeasonPassProfileState::GetClaimedLevels(SeasonPassTrack track) const {
    return this->*ClaimedLevelsOf(track);
}

bool SeasonPassProfileState::IsClaimed(SeasonPassTrack track, int level) const {
    const std::vector<int>& levels = GetClaimedLevels(track);
    return std::ranges::find(levels, level) != levels.end();
}

void SeasonPassProfileState::MarkClaimed(SeasonPassTrack track, int level) {
    // The check keeps a level from being listed twice, so repeating the call changes nothing.
    if (!IsClaimed(track, level)) (this->*ClaimedLevelsOf(track)).push_back(level);
}

} // namespace data
