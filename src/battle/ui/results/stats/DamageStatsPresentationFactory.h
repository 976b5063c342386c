#pragma once

#include "battle/damage/DamageStatsService.h"
#include "engine/render/Sprite.h"

namespace battle {

/// One tower type or ability, as the damage statistics show it.
struct DamageStatDisplayData {
    std::string DisplayName;
    Sprite Icon;
    Sprite ClassIcon;
    Sprite ClassBackgroundIcon;
    Sprite RarityItemBackgroundImage;
    /// The card's rank in the current deck; `None` when it is not there.
    data::RarityType RarityType = data::RarityType::None;
    int Count = 0;
    bool ShowCount = false;
    int DisplayLevel = 1;
    int MaxDisplayLevel = 0;
    float TotalDamage = 0;
    float DamagePercent = 0;
};

/// Turns the entries of a snapshot into rows for the damage panel and the share card.
namespace DamageStatsPresentationFactory {

/// Nothing for an entry whose card has no definition.
std::optional<DamageStatDisplayData> TryCreate(const DamageStatsEntry& entry);
std::vector<DamageStatDisplayData> Create(const std::vector<DamageStatsEntry>& entries);

/// "12.5K"; empty for no damage.
std::string FormatDamage(float damage);
/// "38%" or "<1%", for a share from 0 to 1.
std::string FormatShare(float share);

} // namespace DamageStatsPresentationFactory

} // namespace battle
