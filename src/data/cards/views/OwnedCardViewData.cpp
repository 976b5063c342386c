#include "data/cards/views/OwnedCardViewData.h"

#include "data/AppData.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/cards/RarityResources.h"

namespace data {
namespace {

Color ColorOf(RarityType rank) {
    const RarityData* rarity = AppData::Instance()->GetRarityDataByType(rank);
    return rarity ? rarity->rarityColor : Color::White();
}

} // namespace

UnlockedTowerViewData MakeViewData(const TurretItemPtr& card) {
    UnlockedTowerViewData view;
    view.TurretItem = card;
    view.RarityColor = ColorOf(card->rarityType);
    const auto definition = AppData::Instance()->GetTurretItemDataByType(card->turretType);
    if (!definition) return view;

    view.Tower = definition->sprite;
    if (const ClassData* unitClass = AppData::Instance()->GetClassDataByType(definition->classType)) {
        view.ClassColor = unitClass->classColor;
        view.ClassIcon = unitClass->classIcon;
        view.ClassBackground = unitClass->classBackgroundIcon;
    }
    return view;
}

UnlockedSkillViewData MakeViewData(const AbilityItemPtr& card) {
    UnlockedSkillViewData view;
    view.AbilityItem = card;
    view.RarityColor = ColorOf(card->rarityType);
    const AbilityData* definition = AppData::Instance()->GetAbilityDataByType(card->abilityType);
    if (!definition) return view;

    view.Skill = definition->sprite;
    if (const ClassData* unitClass = AppData::Instance()->GetClassDataByType(definition->classType)) {
        view.ClassIcon = unitClass->classIcon;
        view.ClassBackground = unitClass->classBackgroundIcon;
    }
    return view;
}

} // namespace data
