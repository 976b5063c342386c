#pragma once

namespace data {
struct BaseItemData;
}

namespace support {

class BoardSurvey;

/// Below this, a player would rather take a free new offer.
constexpr float kPoorCardValue = 3;

/// How much a sensible player wants an offered card now. An ordinary tower is worth about 6.
float ValueOfCard(const data::BaseItemData& card, const BoardSurvey& board);
/// The same for a player who wants no defence.
float IdleValueOfCard(const data::BaseItemData& card);
/// The same for a player who thinks no further than "an upgrade, or else a tower".
float CarelessValueOfCard(const data::BaseItemData& card);

} // namespace support
