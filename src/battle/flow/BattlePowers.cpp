#include "battle/flow/BattlePowers.h"

#include "battle/GameUI.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "battle/powers/boosters/BaseBooster.h"
#include "data/AppData.h"
#include "data/cards/PlayerInventory.h"
#include "data/design/battle/BattleResources.h"
#include "data/design/cards/AbilityResources.h"

namespace battle {

REGISTER_COMPONENT(BattlePowers)

void BattlePowers::InitAbility() {
    const Ref<AppData> appData = AppData::Instance();
    for (const AbilityItemPtr& card : appData->GetPlayerCurrentDeck().PlayerAbilities->Items()) {
        const AbilityData* data = appData->GetAbilityDataByType(card->CardType());
        if (!data) continue;
        const Ref<BaseAbility> ability = data->objectTemplate.Instantiate<BaseAbility>();
        ability->Init(*data, *card);
        selectedAbilities.push_back(ability);
        DamageStatsService::RegisterRunAbility(ability);
    }
    GameUI::Instance()->InitAbility(selectedAbilities);
}

void BattlePowers::InitBooster() {
    std::vector<Sprite> sprites;
    for (const BoosterData& data : AppData::Instance()->boosterRecources->boosterDatas) {
        const Ref<BaseBooster> booster = data.objectTemplate.Instantiate<BaseBooster>();
        booster->Init(data.stats);
        selectedBoosters.push_back(booster);
        sprites.push_back(data.sprite);
    }
    GameUI::Instance()->InitBooster(selectedBoosterType, sprites);
}

Ref<BaseAbility> BattlePowers::FindAbility(AbilityType type) const {
    const auto found = std::ranges::find(selectedAbilities, type, &BaseAbility::AbilityType);
    return found == selectedAbilities.end() ? nullptr : *found;
}

void BattlePowers::SelectAbility(AbilityType type) {
    for (const Ref<BaseAbility>& ability : selectedAbilities)
        ability->SelectAbility(false);
    const Ref<BaseAbility> ability = FindAbility(type);
    if (!ability) return;
    selectedAbilityType = type;
    ability->SelectAbility(true);
    GameUI::Instance()->UpdateSelectedAbility(type);
}

void BattlePowers::CancelSelectedAbiliy(AbilityType type) {
    const Ref<BaseAbility> ability = FindAbility(type);
    if (!ability) return;
    selectedAbilityType = AbilityType::None;
    ability->SelectAbility(false);
    GameUI::Instance()->ResetAbilityButtons();
}

void BattlePowers::SelectBooster(BoosterType type) {
    for (const Ref<BaseBooster>& booster : selectedBoosters) {
        booster->SelectBooster(false);
        BetterDebug::Log("Booster " + booster->Owner()->Name() + " Selected");
    }
    const auto found = std::ranges::find(selectedBoosters, type, &BaseBooster::BoosterType);
    if (found == selectedBoosters.end())
        return BetterDebug::LogWarning("[Booster] Selection failed because no booster data was provided.");
    (*found)->Action();
    (*found)->SelectBooster(true);
}

void BattlePowers::DeactivateAbilities() {
    GameUI::Instance()->ResetAbilityButtons();
    for (const Ref<BaseAbility>& ability : selectedAbilities) {
        if (!ability->IsActive()) ability->DeactiveAbility();
    }
}

} // namespace battle
