/*
 * Turns a card rank into text and colour for display. Configured entries are looked up by rank,
 * with a built-in name or the colour white as the substitute when one is absent.
 * GetLocalizedTextAndColor takes only the colour from the entry, because its text comes from fixed
 * keys.
 */
#include "data/design/cards/RarityResources.h"

#include "data/design/FindBy.h"
#include "foundation/graphics/ColorExtensions.h"
#include "foundation/text/StringTables.h"

namespace data {

namespace {

const char* RarityTextKey(RarityType rarity) {
    switch (rarity) {
    case RarityType::Common:
        return "RarityCommon";
    case RarityType::Uncommon:
        return "RarityUncommon";
    case RarityType::Rare:
        return "RarityRare";
    case RarityType::Epic:
        return "RarityEpic";
    case RarityType::Legendary:
        return "RarityLegendary";
    case RarityType::LegendaryPlus:
        return "RarityLegendaryPlus";
    case RarityType::Mythic:
        // This key and the next do not follow the enum's names, so look them up by key when
        // editing the string tables.
        return "RarityMystic";
    case RarityType::MythicPlus:
        return "RarityArcane";
    case RarityType::Galactic:
        return "RarityGalactic";
    default:
        return nullptr;
    }
}

} // namespace

const RarityData* RarityResources::Get(RarityType rarity) const {
    return FindBy(rarityDatas, &RarityData::rarityType, rarity);
}

std::string RarityResources::GetDisplayName(RarityType rarity) const {
    const RarityData* entry = Get(rarity);
    // An absent entry, an empty key and an empty translation all lead to the built-in name.
    const std::string name = entry && !entry->rarityName.empty() ? Localize(entry->rarityName) : "";
    return name.empty() ? GetFallbackDisplayName(rarity) : name;
}

std::pair<std::string, std::string> RarityResources::GetLocalizedTextAndColor(RarityType rarity) const {
    const RarityData* entry = Get(rarity);
    return {SetRarityText(rarity), ColorExtensions::GetHex(entry ? entry->rarityColor : Color::White())};
}

// Changes no state: it returns the localized text, or a plain "None" for a rank without a key.
std::string RarityResources::SetRarityText(RarityType rarity) {
    const char* key = RarityTextKey(rarity);
    return key ? Localize(key) : "None";
}

// These names are not translated. The cases are needed because an enum name cannot contain a plus
// sign.
std::string RarityResources::GetFallbackDisplayName(RarityType rarity) {
    switch (rarity) {
    case RarityType::EpicPlus:
        return "Epic+";
    case RarityType::LegendaryPlus:
        return "Legendary+";
    case RarityType::MythicPlus:
        return "Mythic+";
    default:
        return EnumName(rarity);
    }
}

} // namespace data
