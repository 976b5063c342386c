#pragma once

#include "features/seasonpass/service/SeasonPassActionResult.h"
#include "features/seasonpass/service/SeasonPassSnapshot.h"

namespace features {

/// The wording and ordering that the views of the season pass share.
namespace SeasonPassUIUtility {
constexpr const char* kNotConfigured = "Not configured";

std::string FormatNumber(int value);
/// The text of that key with its "$" filled by the number.
std::string FormatText(std::string_view key, int value);
std::string FormatRemaining(DateTime endUtc);
std::string FormatFraction(int score, int target);
/// The whole score against the next level's threshold, or the score towards the next bonus chest.
std::string FormatProgress(const SeasonPassConfigSO& config, const SeasonPassProgress& progress,
                           std::string_view finishedKey);
std::string HumanizeId(std::string_view id);
/// The reward's translated name, or else its id made readable.
std::string GetRewardName(std::string_view id);

/// Highest presentation priority first, then by id.
SeasonPassRecords SortSummary(const SeasonPassConfigSO& config, SeasonPassRecords records);
/// What a track gives over the whole season.
SeasonPassRecords GetOfferPreview(const SeasonPassConfigSO& config, SeasonPassTrack track, int maximumItems);

/// The store's price, or else the configured one.
std::string GetPrice(const SeasonPassOfferConfig& offer);
/// Both are empty when there is nothing to show.
std::string FormatOriginalPrice(const SeasonPassOfferConfig& offer);
std::string FormatDiscount(const SeasonPassOfferConfig& offer);
std::string GetPassName(SeasonPassTrack track);
} // namespace SeasonPassUIUtility

} // namespace features
