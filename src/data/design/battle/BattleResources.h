#pragma once

#include "data/design/StatData.h"
#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"

namespace data {

struct BoosterData {
    std::string title;
    std::string description;
    Sprite sprite;
    BoosterType boosterType = BoosterType::None;
    Prefab objectTemplate;
    StatList stats;
    FIELDS(title, description, sprite, boosterType, objectTemplate, stats)

    /// The localized text, with the seconds that the booster lasts.
    std::string DescriptionText() const;
};

struct BoosterRecources {
    std::vector<BoosterData> boosterDatas;
    FIELDS(boosterDatas)
};

struct ProjectileData {
    ProjectileType projectileType = ProjectileType::None;
    Prefab objectTemplate;
    FIELDS(projectileType, objectTemplate)
};

struct ProjectileResources {
    std::vector<ProjectileData> projectileDatas;
    FIELDS(projectileDatas)
};

ENUM(DamageColorType, None = 0, Normal = 1, Crit = 2, ClassAdvantage = 3, ClassDisadvantage = 4)

struct DamageColorData {
    DamageColorType damageColorType = DamageColorType::None;
    Color DamageColor;
    FIELDS(damageColorType, DamageColor)
};

/// The colours of floating damage numbers.
struct DamageColorConfig {
    std::vector<DamageColorData> damageColorDatas;
    Color defaultColor;
    FIELDS(damageColorDatas, defaultColor)

    DamageColorData GetDamageColor(DamageColorType type) const;
    /// By the sign of a hit's class advantage.
    DamageColorData GetDamageColorByValue(float value) const;
    DamageColorData GetCritDamageColor() const { return GetDamageColor(DamageColorType::Crit); }
};

/// How a unit flashes when it is hit.
struct CharacterDamageConfig {
    int maxCharacters = 256;
    float holdDuration = 0.25f;
    float fadeDuration = 0.25f;
    Color hitColor = Color::Red();
    FIELDS(maxCharacters, holdDuration, fadeDuration, hitColor)
};

} // namespace data
