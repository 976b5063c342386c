#include "battle/cards/DeckItemPickSystem.h"

#include <algorithm>

namespace battle {

namespace {

constexpr float kRoadWeight = 0.7f;
constexpr float kExtraFieldWeight = 0.3f;
constexpr int kAbilityTries = 5;
constexpr int kPercent = 100;
/// A walk has a hundred outcomes, and so may never reach an entry with a tiny weight.
constexpr int kMostWalks = 1000;

template <class T>
using Weights = std::vector<std::pair<T, float>>;

const Weights<DeckItemType> kMiscWeights{{DeckItemType::Upgrade, 0.65f},
                                         {DeckItemType::Switch, 0.125f},
                                         {DeckItemType::Move, 0.125f},
                                         {DeckItemType::ExtraRange, 0.1f}};

template <class T>
T WeightedWalk(const Weights<T>& entries, Rng& random) {
    float sum = 0;
    for (const auto& [entry, weight] : entries)
        sum += weight;
    float left = sum * static_cast<float>(random.Range(0, kPercent)) / kPercent;
    for (const auto& [entry, weight] : entries) {
        if (left < weight) return entry;
        left -= weight;
    }
    return entries.front().first;
}

template <class T>
T OneOf(const std::vector<T>& items, Rng& random) {
    return items[random.Range(0, static_cast<int>(items.size()))];
}

} // namespace

CardKeys DeckItemPickSystem::Get3FinalItem(const std::vector<EDrawCategory>& types, const CardKeys& excludedCards) {
    _currentPickedItems = excludedCards;
    CardKeys keys;
    for (const EDrawCategory category : types) {
        keys.push_back(GetDeckItemBasedDrawCategory(category));
        _currentPickedItems.push_back(keys.back());
    }
    OptimizeIfAllRoad(keys);
    return keys;
}

std::string DeckItemPickSystem::GetOneMoreItem(EDrawCategory type, const CardKeys& hand, const CardKeys& unwanted) {
    _currentPickedItems = hand;
    _currentPickedItems.insert(_currentPickedItems.end(), unwanted.begin(), unwanted.end());
    if (!IsAnyTurretFree()) _currentPickedItems = hand; // a small deck has no others
    return GetDeckItemBasedDrawCategory(type);
}

void DeckItemPickSystem::OptimizeIfAllRoad(CardKeys& keys) {
    if (!keys.empty() && std::ranges::all_of(keys, IsRoadKey)) keys.front() = GetMiscKey(DeckItemType::ExtraField);
}

std::string DeckItemPickSystem::GetDeckItemBasedDrawCategory(EDrawCategory category) {
    switch (category) {
    case EDrawCategory::Tower:
        return PickTurret();
    case EDrawCategory::UpgradeTower:
        return GetUpgradeTower();
    case EDrawCategory::RoadAndFlag:
        return PickRoadAndFlagItem();
    case EDrawCategory::Misc:
        return PickMiscItem();
    default:
        return {};
    }
}

bool DeckItemPickSystem::IsAnyTurretFree() const {
    return std::ranges::any_of(choices.turretWeights,
                               [this](const auto& entry) { return !IsPicked(GetTurretKey(entry.first)); });
}

std::string DeckItemPickSystem::PickTurret() {
    const bool anyFree = IsAnyTurretFree();
    for (int walk = 0; anyFree && walk < kMostWalks; ++walk) {
        const std::string key = GetTurretKey(WeightedWalk(choices.turretWeights, random));
        if (!IsPicked(key)) return key;
    }
    return PickRoadAndFlagItem();
}

std::string DeckItemPickSystem::GetUpgradeTower() {
    if (choices.upgradableTurrets.empty()) return PickTurret();
    const std::string key = GetTurretUpgradeKey(OneOf(choices.upgradableTurrets, random));
    return IsPicked(key) ? PickTurret() : key;
}

DeckItemType DeckItemPickSystem::PickRoadFlagItemBasedWeight() {
    const Weights<DeckItemType> weights{{DeckItemType::Road, kRoadWeight},
                                        {DeckItemType::ExtraField, choices.flagBalanceValue + kExtraFieldWeight}};
    return WeightedWalk(weights, random);
}

std::string DeckItemPickSystem::PickRoadAndFlagItem() {
    const DeckItemType type = PickRoadFlagItemBasedWeight();
    if (type == DeckItemType::ExtraField && !IsPicked(GetMiscKey(type))) return GetMiscKey(type);

    const auto isFree = [this](RoadType road) { return road != RoadType::None && !IsPicked(GetRoadKey(road)); };
    if (std::ranges::none_of(choices.roads, isFree)) return AnyFreeKey();
    while (true) {
        const RoadType road = OneOf(choices.roads, random);
        if (isFree(road)) return GetRoadKey(road);
    }
}

std::string DeckItemPickSystem::PickMiscItem() {
    while (true) {
        const DeckItemType type = WeightedWalk(kMiscWeights, random);
        if (type == DeckItemType::Upgrade) return PickAbilityUpgrade();
        const bool rivalIsPicked = (type == DeckItemType::Switch && IsPicked(GetMiscKey(DeckItemType::Move))) ||
                                   (type == DeckItemType::Move && IsPicked(GetMiscKey(DeckItemType::Switch)));
        if (rivalIsPicked) return PickRoadAndFlagItem();
        if (!IsPicked(GetMiscKey(type))) return GetMiscKey(type);
    }
}

std::string DeckItemPickSystem::PickAbilityUpgrade() {
    if (choices.upgradableAbilities.empty()) return GetUpgradeTower();
    for (int attempt = 0; attempt < kAbilityTries; ++attempt) {
        const std::string key = GetAbilityUpgradeKey(OneOf(choices.upgradableAbilities, random));
        if (!IsPicked(key)) return key;
    }
    return PickRoadAndFlagItem();
}

std::string DeckItemPickSystem::AnyFreeKey() const {
    for (const DeckItemType type : {DeckItemType::ExtraField, DeckItemType::ExtraRange, DeckItemType::Move}) {
        if (!IsPicked(GetMiscKey(type))) return GetMiscKey(type);
    }
    return GetMiscKey(DeckItemType::ExtraField);
}

bool DeckItemPickSystem::IsPicked(const std::string& key) const {
    return std::ranges::count(_currentPickedItems, key) > 0;
}

} // namespace battle
