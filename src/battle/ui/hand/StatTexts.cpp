/*
 * Turns stat values into the short strings of cards, upgrade previews and the tower popup. The
 * change text formats the old value and the difference with the same suffix. The preview instead
 * chooses by stat between a plain difference and a percentage of the old value.
 */
#include "battle/ui/hand/StatTexts.h"

#include "app/text/DynamicTexts.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"

namespace battle {

using StringHelper::FormatLocalizeNumber;

namespace {

/// Below this a decimal matters: half a tile of range must not read as none.
constexpr float kSmallValue = 10;
/// A change below this would read as none with one decimal.
constexpr float kFineChange = 0.05f;

std::string GetSuffix(StatTypes type) {
    if (type == StatTypes::CritChance || type == StatTypes::SlowEffect) return "%";
    return type == StatTypes::Cooldown ? " " + Localize("_UNIT_SEC") : "";
}

} // namespace

// The attack rate returns early, with one fixed decimal and no suffix. For the others the
// magnitude decides, so a change of -3.5 keeps its decimal just as 3.5 does.
std::string FormatCardStat(StatTypes type, float value) {
    if (type == StatTypes::AttackRate) return FormatLocalizeNumber(value, "F1");
    const bool isSmall = std::abs(value) < kSmallValue;
    return (isSmall ? FormatLocalizeNumber(value, "0.#") : NumberUtils::FormatAmount(value)) + GetSuffix(type);
}

std::string FormatCardStatChange(const DeckItemTurretUpgradeStat& row) {
    const std::string value = FormatCardStat(row.StatType, row.OriginalValue);
    if (Approximately(row.UpgradedValue, row.OriginalValue)) return value;
    const float change = row.UpgradedValue - row.OriginalValue;
    // From 1.2 to 1.23 the change is 0.03, which one decimal would round to 0; two decimals keep
    // it visible.
    const std::string text = std::abs(change) < kFineChange
                                 ? FormatLocalizeNumber(change, "0.##") + GetSuffix(row.StatType)
                                 : FormatCardStat(row.StatType, change);
    // A negative number brings its own minus sign, so only a rise needs a sign added.
    return StringHelper::InReadingOrder(value + " <color=green>" + (change > 0 ? "+ " : " ") + text + "</color>");
}

std::string FormatUpgradePreview(const DeckItemTurretUpgradeStat& row) {
    const float change = row.UpgradedValue - row.OriginalValue;
    const std::string sign = change > 0 ? "+" : "";
    switch (row.StatType) {
    case StatTypes::Damage:
    case StatTypes::SupportTiles:
        return sign + FormatLocalizeNumber(change, "0.#");
    case StatTypes::CritChance:
        return sign + FormatLocalizeNumber(change, "0.#") + "%";
    case StatTypes::Push:
        return sign + FormatLocalizeNumber(change, "0.0#") + "%";
    default:
        break;
    }
    // Zero is no base for a percentage, so the new value stands by itself: 0 to 5 gives "5".
    if (Approximately(row.OriginalValue, 0)) return FormatLocalizeNumber(row.UpgradedValue, "0.#");
    // From 80 to 100 this is 20 / 80 * 100, so "+25%". Dividing by the magnitude keeps the sign of
    // the change when the old value is negative.
    return sign + FormatLocalizeNumber(change / std::abs(row.OriginalValue) * 100, "0.#") + "%";
}

std::string FormatTowerStat(StatTypes type, float value) {
    using enum StatTypes;
    // Health and the damage kinds are rounded, so 12.6 reads as 13; the rest keep up to one
    // decimal.
    const bool isWhole = type == MaxHealth || type == Damage || type == MediumDamage || type == HighDamage;
    return isWhole ? FormatLocalizeNumber(RoundToInt(value)) : FormatLocalizeNumber(value, "0.#");
}

} // namespace battle
