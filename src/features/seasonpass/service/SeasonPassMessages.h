#pragma once

#include "features/seasonpass/service/SeasonPassActionResult.h"

#include <exception>
#include <string>
#include <string_view>

/// The messages of a result that name a level, a track or an error, in the player's language. A fixed message needs
/// none of this: it is its own text key.
namespace features::SeasonPassMessages {

std::string TrackName(SeasonPassTrack track);
/// Fills "$" with the number.
std::string WithNumber(std::string_view key, int number);
/// Fills "$1" with the level and "$2" with the track's name.
std::string AboutReward(std::string_view key, int level, SeasonPassTrack track);
/// An error speaks English only, so the other languages get a general message.
std::string AboutError(const std::exception& error);

} // namespace features::SeasonPassMessages
