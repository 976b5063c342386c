#pragma once

#include "data/AppData.h"
#include "data/cards/CardFamily.h"
#include "data/cards/rules/MergeSystem.h"
#include "menu/MainSceneHandler.h"
#include "menu/cards/collection/CollectionViewData.h"

namespace menu {

/// What differs between the merge screen of turret cards and that of ability cards.
template <class Card>
struct MergeFamily;

template <>
struct MergeFamily<TurretItem> : CardFamily<TurretItem> {
    static constexpr bool kIsTurret = true;
    static constexpr auto kOfferedCards = &ItemViewData::TurretItems;
    static constexpr auto kMergeAllResult = &AppData::turretMergeResult;

    static constexpr auto kMerge = &MergeSystem::MergeTurret;
    static constexpr auto kMergeAllPass = &AppData::MergeAllMergeableTurrets;
    static constexpr auto kShowResult = &MainSceneHandler::ShowTurretMergeResult;
    static constexpr auto kShowAllResults = &MainSceneHandler::ShowTurretMergeAllResult;
};

template <>
struct MergeFamily<AbilityItem> : CardFamily<AbilityItem> {
    static constexpr bool kIsTurret = false;
    static constexpr auto kOfferedCards = &ItemViewData::AbilityItems;
    static constexpr auto kMergeAllResult = &AppData::abilityMergeResult;

    static constexpr auto kMerge = &MergeSystem::MergeAbility;
    static constexpr auto kMergeAllPass = &AppData::MergeAllMergeableAbilities;
    static constexpr auto kShowResult = &MainSceneHandler::ShowAbilityMergeResult;
    static constexpr auto kShowAllResults = &MainSceneHandler::ShowAbilityMergeAllResult;
};

} // namespace menu
