#include "battle/ui/results/FinishRewards.h"

#include "data/AppData.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/shop/ShopResources.h"
#include "foundation/math/Tally.h"

namespace battle {

namespace {

using Items = std::vector<RewardItemViewData>;

struct CardPictures {
    Sprite card;
    Sprite print;
};

CardPictures PicturesOf(TurretType type) {
    const auto turret = AppData::Instance()->GetTurretItemDataByType(type);
    return turret ? CardPictures{turret->sprite, turret->blueprintSprite} : CardPictures{};
}

CardPictures PicturesOf(AbilityType type) {
    const AbilityData* ability = AppData::Instance()->GetAbilityDataByType(type);
    return ability ? CardPictures{ability->sprite, ability->greenBlueprintSprite} : CardPictures{};
}

std::optional<RewardBackgroundDTO> BackgroundOf(RewardType kind, RarityType rank) {
    const RewardData* reward = AppData::Instance()->shopResources->GetRewardData(kind);
    const RarityData* rarity = AppData::Instance()->GetRarityDataByType(rank);
    if (!reward || !rarity) return std::nullopt;
    return RewardBackgroundDTO{reward->background, rarity->rarityColor};
}

template <class Card, class Type>
void AddCards(Items& items, RewardType kind, const std::vector<Card>& cards, Type Card::* typeOf) {
    Tally<std::pair<Type, RarityType>> counts;
    for (const Card& card : cards)
        counts.Add({card.*typeOf, card.rarityType});
    for (const auto& [card, count] : counts) {
        const auto& [type, rank] = card;
        items.push_back({.RewardType = kind,
                         .Value = count,
                         .Sprite = PicturesOf(type).card,
                         .Background = BackgroundOf(kind, rank)});
    }
}

template <class Print>
void AddPrints(Items& items, RewardType kind, const std::vector<Print>& prints) {
    Tally<decltype(Print().CardType())> counts;
    for (const Print& print : prints)
        counts.Add(print.CardType(), print.count);
    for (const auto& [type, count] : counts) {
        items.push_back({.RewardType = kind,
                         .Value = count,
                         .Sprite = PicturesOf(type).print,
                         .IsBlueprint = true,
                         .IsGreen = kind == RewardType::Greenprint});
    }
}

} // namespace

Items BuildRewardItemData(const DataRewardResult& result) {
    Items items;
    if (result.playerXpReward > 0) items.push_back({RewardType::Xp, result.playerXpReward});
    if (result.coinReward > 0) items.push_back({RewardType::Coin, result.coinReward});
    AddCards(items, RewardType::Turret, result.turretRewards, &TurretCardReward::turretType);
    AddCards(items, RewardType::Ability, result.abilityTypes, &AbilityCardReward::abilityType);
    AddPrints(items, RewardType::Blueprint, result.blueprintItems);
    AddPrints(items, RewardType::Greenprint, result.greenBlueprintItems);
    return items;
}

} // namespace battle
