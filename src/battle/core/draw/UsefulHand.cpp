#include "battle/core/draw/UsefulHand.h"

#include "battle/core/board/TurretManager.h"
#include "battle/core/paths/Road.h"
#include "data/AppData.h"
#include "data/design/cards/ItemDefinitions.h"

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

bool CanBeUsed(const BaseItemData& card) {
    const size_t towers = TurretManager::Instance()->Turrets().size();
    if (card.itemType == DeckItemType::Move) return towers >= 1;
    if (card.itemType == DeckItemType::Switch) return towers >= 2;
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
