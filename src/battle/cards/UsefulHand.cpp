#include "battle/cards/UsefulHand.h"

#include "battle/roads/Road.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "data/design/cards/ItemDefinitions.h"

#include <algorithm>

namespace battle {

namespace {

bool JoinsAPath(const Prefab& roadTemplate) {
    const Ref<SceneObject> sample = roadTemplate.InstantiateInactive();
    const Finally done([sample] { sample->Destroy(); });
    const Ref<Road> road = sample->GetComponent<Road>();
    road->Init();
    road->TryQualifiedPlacing();
    const bool fits = road->CanPlace();
    road->ChangeDetectorState(false);
    return fits;
}

/// Traps change places only with traps, and the others only with each other.
bool CanAnySwap(const std::vector<Ref<BaseTurret>>& towers) {
    const auto traps =
        std::ranges::count_if(towers, [](const Ref<BaseTurret>& tower) { return tower->StandsOnRoad(); });
    return std::max(traps, std::ssize(towers) - traps) >= 2;
}

bool CanBeUsed(const BaseItemData& card) {
    const std::vector<Ref<BaseTurret>>& towers = TurretManager::Instance()->Turrets();
    if (card.itemType == DeckItemType::Move) return !towers.empty();
    if (card.itemType == DeckItemType::Switch) return CanAnySwap(towers);
    return card.itemType != DeckItemType::Road || JoinsAPath(card.GetTemplate());
}

bool IsTowerOrUpgrade(const BaseItemData& card) {
    return card.itemType == DeckItemType::Turret || card.itemType == DeckItemType::Spike ||
           card.itemType == DeckItemType::Upgrade;
}

} // namespace

CardKeys MadeUseful(CardKeys hand) {
    const auto cardOf = [](const std::string& key) {
        return AppData::Instance()->GetSuggestedCards({key}, &TurretManager::NextInBattleLevel);
    };
    const auto isEach = [&](const std::string& key, auto test) {
        return std::ranges::all_of(cardOf(key), [&](const auto& card) { return test(*card); });
    };
    const auto trade = [&](std::string& key) { key = DrawCardSystem::Instance()->DrawTowerOrUpgrade(hand); };

    for (std::string& key : hand)
        if (!isEach(key, CanBeUsed)) trade(key);
    const bool helps = std::ranges::any_of(hand, [&](const auto& key) { return isEach(key, IsTowerOrUpgrade); });
    if (!helps && !hand.empty()) trade(hand.back());
    return hand;
}

} // namespace battle
