#include "battle/cards/CardChoices.h"

#include "battle/GameManager.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "data/cards/PlayerInventory.h"
#include "data/design/cards/ItemDefinitions.h"

namespace battle {

namespace {

constexpr float kBaseTurretWeight = 0.166f;

bool IsInDeck(TurretType type) {
    const auto& cards = AppData::Instance()->GetPlayerCurrentDeck().PlayerTurrets->Turrets();
    return std::ranges::any_of(cards, [type](const auto& card) { return card && card->turretType == type; });
}

float TurretWeight(const TurretItemData& turret, const DrawDataPerChapter& chapter) {
    const auto suits = [&](TurretTagType tag) { return std::ranges::count(chapter.tags, tag) > 0; };
    const auto matches = static_cast<float>(std::ranges::count_if(turret.turretTags, suits));
    return matches * AppData::Instance()->drawChapterStaticData->tagMultiplier + kBaseTurretWeight;
}

std::vector<std::pair<TurretType, float>> GetTurretWeights(const DrawDataPerChapter& chapter) {
    std::vector<std::pair<TurretType, float>> weights;
    for (const auto& turret : AppData::Instance()->turrets) {
        if (IsInDeck(turret->turretType)) weights.emplace_back(turret->turretType, TurretWeight(*turret, chapter));
    }
    return weights;
}

bool IsUpgradable(const PlacedTurretData& record, const TurretManager& registry) {
    if (record.MaxLevelReached() || (record.IsGolden() && !registry.IsGoldenUnlocked())) return false;
    return !registry.GetTurretsByType(record.turretType).empty();
}

} // namespace

CardChoices CardChoices::Gather(const DrawDataPerChapter& chapter, float flagBalanceValue) {
    CardChoices choices;
    choices.flagBalanceValue = flagBalanceValue;
    choices.turretWeights = GetTurretWeights(chapter);
    for (const auto& road : AppData::Instance()->roads)
        choices.roads.push_back(road->roadType);

    const TurretManager& registry = *TurretManager::Instance();
    for (const PlacedTurretData& record : registry.placedTurretsData) {
        if (IsUpgradable(record, registry)) choices.upgradableTurrets.push_back(record.turretType);
    }
    for (const Ref<BaseAbility>& ability : GameManager::Instance()->SelectedAbilities()) {
        if (!ability->InGameData()->MaximumReached()) choices.upgradableAbilities.push_back(ability->AbilityType());
    }
    return choices;
}

} // namespace battle
