/*
 * Holds the design data that describes card ranks, card classes and the rules of the merge guide.
 * Only the rank data has lookups, which search by rank; the class and merge lists are plain data.
 */
#pragma once

#include "data/enums/CardTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

struct RarityData {
    RarityType rarityType = RarityType::None;
    /// A text key.
    std::string rarityName;
    Color rarityColor;
    Sprite rarityItemBackgroundImage;
    Sprite turretJokerIcon;
    Sprite abilityJokerIcon;
    FIELDS(rarityType, rarityName, rarityColor, rarityItemBackgroundImage, turretJokerIcon, abilityJokerIcon)
};

/// The name and look of every card rank.
struct RarityResources {
    // Get returns a pointer into this vector, or null for a rank without an entry, so do not keep
    // the pointer across changes to the list.
    std::vector<RarityData> rarityDatas;
    FIELDS(rarityDatas)

    const RarityData* Get(RarityType rarity) const;
    std::string GetDisplayName(RarityType rarity) const;
    /// The rank's text, and its colour in hexadecimal.
    std::pair<std::string, std::string> GetLocalizedTextAndColor(RarityType rarity) const;
    static std::string SetRarityText(RarityType rarity);
    static std::string GetFallbackDisplayName(RarityType rarity);
};

struct ClassData {
    std::string className;
    Sprite classIcon;
    Sprite classBackgroundIcon;
    Color classColor;
    ClassType classType = ClassType::None;
    FIELDS(className, classIcon, classBackgroundIcon, classColor, classType)
};

struct ClassDataResources {
    std::vector<ClassData> classDatas;
    FIELDS(classDatas)
};

// CardProgressionRules does not read these rules, so a change to its merge counts must be repeated
// here. The defaults agree with it: a Common merge takes three cards, the selected one included.
struct MergeGuideRuleConfig {
    RarityType inputRarity = RarityType::Common;
    int inputCount = 3;
    RarityType resultRarity = RarityType::Uncommon;
    FIELDS(inputRarity, inputCount, resultRarity)
};

struct MergeGuideResources {
    std::vector<MergeGuideRuleConfig> rules;
    FIELDS(rules)
};

} // namespace data
