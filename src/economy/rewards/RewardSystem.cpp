/*
 * Grants rewards to the player and returns the items that show them. HandleReward is the general
 * path: Grant chooses by reward type what to credit, draw or unlock, and PublishRewardGranted then
 * announces each resulting item. The Add and Unlock functions for prints and cards do not
 * announce, so their callers must, while GrantTurretCard and GrantAbilityCard announce by
 * themselves. A card type of None asks for a random draw from the types the player owns. Init has
 * to run before a win or loss is received, since both go to the BattleRewards it creates.
 */
#include "economy/rewards/RewardSystem.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/shop/ShopResources.h"
#include "data/progression/PlayerXpService.h"
#include "data/records/RunningBattle.h"
#include "economy/rewards/BattleRewards.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/JokerRewards.h"
#include "economy/rewards/OfflineEarningModel.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/DrawOne.h"
#include "foundation/math/Saturating.h"

namespace economy {

REGISTER_COMPONENT(RewardSystem)

namespace {

RunState<bool> _isGameEndReward;

// Limits how many different types one grant can contain. A limit of 0 or no owned types gives an
// empty pool.
template <class Type>
std::vector<Type> DrawPool(std::vector<Type> remaining, int typeLimit) {
    std::vector<Type> pool;
    for (int i = 0; i < std::min(typeLimit, kMostPrintsAtOnce) && !remaining.empty(); ++i) {
        pool.push_back(DrawOne(remaining));
        // A drawn type is removed so that the next one differs, but the last one stays and fills
        // the remaining places. With A and B owned, a limit of 4 and B drawn first, the pool
        // becomes B, A, A, A, so A is then the likelier draw.
        if (remaining.size() > 1) std::erase(remaining, pool.back());
    }
    return pool;
}

/// Prints of `type`, or, for `None`, each of a type drawn from the pool.
template <class Family>
RewardItems AddPrints(int amount, typename Family::Type type, const std::vector<typename Family::Type>& pool,
                      bool addToStock) {
    RewardItems items;
    const bool draws = type == Family::Type::None;
    // DrawOne needs something to draw from. Earn in PrintDrops takes the empty result as a sign to
    // stop.
    if (draws && pool.empty()) return items;
    // An amount of zero or less grants nothing, and one above the cap is cut to it.
    for (int i = 0; i < std::min(amount, kMostPrintsAtOnce); ++i) {
        const auto printType = draws ? DrawOne(pool) : type;
        // Without this step the caller gets the drawn types as items while the stock stays as it
        // was, which is how prints are earned during a battle.
        if (addToStock) Family::AddPrint({printType, 1});
        MergeItem(items, Family::PrintItem(printType, 1));
    }
    return items;
}

// Random cards come from the types owned before the first card is added. A type named by the
// caller is granted whether or not it is owned.
template <class Family>
RewardItems UnlockCards(int count, RarityType rarity, typename Family::Type type) {
    RewardItems items;
    const auto owned = Family::OwnedTypes();
    const bool draws = type == Family::Type::None;
    if (draws && owned.empty()) return items;
    for (int i = 0; i < std::min(count, kMostCardsAtOnce); ++i) {
        const auto cardType = draws ? DrawOne(owned) : type;
        Family::AddCard(cardType, rarity);
        // All cards of one call share a rarity, so merging by name does not mix ranks.
        MergeItem(items, Family::CardItem(cardType, rarity));
    }
    return items;
}

// Needs a definite type and rarity, since every item is given the index of that one type. Either
// one being None grants and announces nothing.
template <class Family>
RewardItems GrantCards(typename Family::Type type, RarityType rarity, int count, SinkSourceReason reason) {
    if (type == Family::Type::None || rarity == RarityType::None) return {};
    RewardItems items = UnlockCards<Family>(count, rarity, type);
    // CardItem leaves the kind and index unset, so they are added here before subscribers see the
    // items.
    for (RewardItemDTO& item : items) {
        item.rewardType = Family::kCardKind;
        item.Index = static_cast<int>(type);
    }
    RewardSystem::PublishRewardGranted(items, reason, {});
    return items;
}

RewardItemDTO GrantXp(int amount, SinkSourceReason reason) {
    // The item shows the gain that the service reports, not the amount asked for.
    const int gained = static_cast<int>(PlayerXpService::GrantXp(amount, EnumName(reason)).GainedXp);
    const ShopResources& shop = *AppData::Instance()->shopResources;
    // Borrows the look of gems, and failing that of coins, when the shop has no entry for XP. Each
    // check tests the look chosen so far.
    RewardType look = RewardType::Xp;
    if (!shop.GetRewardData(look)) look = RewardType::Gem;
    if (!shop.GetRewardData(look)) look = RewardType::Coin;

    RewardItemDTO item = LookItem(look, gained);
    // LookItem stored the kind whose look was borrowed, so the real one is put back.
    item.rewardType = RewardType::Xp;
    if (item.text.empty()) item.text = "XP";
    return item;
}

RewardItems Grant(const Reward& reward, bool isIap, SinkSourceReason reason, int typeLimit) {
    // The look follows the reward type and not the currency, so OfflineCoinHours credits coins but
    // keeps its own look.
    const auto credit = [&](CurrencyType currency, int amount) {
        Hub().AddCurrency(amount, currency, isIap, reason);
        return RewardItems{LookItem(reward.rewardType, amount)};
    };
    const auto blueprints = [&] {
        return RewardSystem::AddBlueprints(reward.Amount, typeLimit, TurretType::None, true);
    };
    const auto greenprints = [&] {
        return RewardSystem::AddGreenprints(reward.Amount, typeLimit, AbilityType::None, true);
    };
    const auto turrets = [&](RarityType rank) {
        return RewardSystem::UnlockTurrets(reward.Amount, rank, TurretType::None);
    };
    const auto abilities = [&](RarityType rank) {
        return RewardSystem::UnlockAbilities(reward.Amount, rank, AbilityType::None);
    };

    using enum RewardType;
    switch (reward.rewardType) {
    case Coin:
        return credit(CurrencyType::Coin, reward.Amount);
    case Gem:
        return credit(CurrencyType::Gem, reward.Amount);
    case GoldenKey:
        return credit(CurrencyType::GoldenKey, reward.Amount);
    case SilverKey:
        return credit(CurrencyType::SilverKey, reward.Amount);
    case ReviveCoin:
        return credit(CurrencyType::ReviveCoin, reward.Amount);
    // The tickets are credited, but with no item returned nothing is announced.
    case SpinnerTicket:
        credit(CurrencyType::SpinnerTicket, reward.Amount);
        return {};
    case LegendaryToken:
        credit(CurrencyType::LegendaryToken, reward.Amount);
        // Uses the same items as CreateRewardPreview, so the preview and the grant look alike. The
        // tokens are credited even if the list comes back empty.
        return RewardSystem::CreateConfiguredRewardItems(reward);
    case OfflineCoinHours:
        // Converted at the base rate without the subscription bonus. In chapter 1, with 360 coins
        // an hour, 2 hours credit 720 coins.
        return credit(CurrencyType::Coin, RewardSystem::CoinsForHours(reward.Amount));
    case Xp:
        return {GrantXp(reward.Amount, reason)};
    case Blueprint:
    case RandomBlueprint:
        return blueprints();
    case Greenprint:
    case RandomGreenprint:
        return greenprints();
    case RandomPrint:
    case Prints:
        // One draw settles the whole amount, so a single reward does not mix both kinds of print.
        return Random::Range(0, 2) == 1 ? greenprints() : blueprints();
    case Turret:
    case RandomTurret:
    case CommonTower:
        return turrets(RarityType::Common);
    case GoodTower:
        return turrets(RarityType::Uncommon);
    case RareTower:
    case UncommonCard:
        return turrets(RarityType::Rare);
    case EpicTower:
        return turrets(RarityType::Epic);
    case LegendaryTower:
        return turrets(RarityType::Legendary);
    case Ability:
    case CommonSkill:
    case RandomAbility:
        return abilities(RarityType::Common);
    case GoodSkill:
        return abilities(RarityType::Uncommon);
    case RareSkill:
        return abilities(RarityType::Rare);
    case EpicSkill:
        return abilities(RarityType::Epic);
    case LegendarySkill:
        return abilities(RarityType::Legendary);
    case JokerBlueprint:
    case JokerGreenprint:
    case JokerTurretCard:
    case JokerAbilityCard:
        return RewardSystem::AddJokers(JokerKindOf(reward.rewardType), reward.Amount, reward.rarityType);
    // Accepted without a grant; the separate case keeps it from logging the warning below.
    case CoinToken:
        return {};
    default:
        BetterDebug::LogWarning("Received unknown or none reward.");
        return {};
    }
}

} // namespace

// The returned items have already been announced, so publishing them again would show the reward
// twice.
RewardItems RewardSystem::HandleReward(const Reward& reward, bool isIap, SinkSourceReason reason, int typeLimit,
                                       Vec3 startPos) {
    const RewardItems items = Grant(reward, isIap, reason, typeLimit);
    PublishRewardGranted(items, reason, startPos);
    return items;
}

RewardItems RewardSystem::GrantInGameReward(const Reward& reward, Vec3 worldPosition, int typeLimit) {
    return HandleReward(reward, false, SinkSourceReason::InGameReward, typeLimit, worldPosition);
}

void RewardSystem::PublishRewardGranted(const RewardItems& items, SinkSourceReason reason, Vec3 position) {
    // A copy, so that who subscribes meanwhile hears only of the next grant.
    const auto announce = OnRewardGranted;
    for (const RewardItemDTO& item : items)
        announce(item, reason, position);
}

RewardItems RewardSystem::AddBlueprints(int amount, int typeLimit, TurretType turretType, bool addToDeck) {
    // A named type needs no pool. The limit of 0 makes DrawPool return at once with an empty one,
    // which AddPrints then does not read.
    const auto pool = DetermineBlueprints(turretType == TurretType::None ? typeLimit : 0);
    return AddPrints<TurretRewards>(amount, turretType, pool, addToDeck);
}

RewardItems RewardSystem::AddGreenprints(int amount, int typeLimit, AbilityType abilityType, bool addToDeck) {
    const auto pool = DetermineGreenprints(abilityType == AbilityType::None ? typeLimit : 0);
    return AddPrints<AbilityRewards>(amount, abilityType, pool, addToDeck);
}

std::vector<TurretType> RewardSystem::DetermineBlueprints(int typeLimit) {
    return DrawPool(TurretRewards::OwnedTypes(), typeLimit);
}

std::vector<AbilityType> RewardSystem::DetermineGreenprints(int typeLimit) {
    // Random greenprints therefore yield nothing in the tutorial battle, while a named ability
    // type, as in a scripted drop, is still granted.
    if (IsTutorialBattle()) return {};
    return DrawPool(AbilityRewards::OwnedTypes(), typeLimit);
}

RewardItems RewardSystem::UnlockTurrets(int count, RarityType rarity, TurretType turretType) {
    return UnlockCards<TurretRewards>(count, rarity, turretType);
}

RewardItems RewardSystem::UnlockAbilities(int count, RarityType rarity, AbilityType abilityType) {
    return UnlockCards<AbilityRewards>(count, rarity, abilityType);
}

RewardItems RewardSystem::GrantTurretCard(TurretType turretType, RarityType rarity, int count,
                                          SinkSourceReason reason) {
    return GrantCards<TurretRewards>(turretType, rarity, count, reason);
}

RewardItems RewardSystem::GrantAbilityCard(AbilityType abilityType, RarityType rarity, int count,
                                           SinkSourceReason reason) {
    return GrantCards<AbilityRewards>(abilityType, rarity, count, reason);
}

RewardItems RewardSystem::CreateConfiguredRewardItems(const Reward& reward) {
    if (reward.Amount <= 0 || !AppData::Instance()->shopResources->GetRewardData(reward.rewardType)) return {};
    return {LookItem(reward.rewardType, reward.Amount)};
}

// Grants nothing. Kinds other than legendary tokens and jokers give an empty list.
RewardItems RewardSystem::CreateRewardPreview(const Reward& reward) {
    if (reward.rewardType == RewardType::LegendaryToken) return CreateConfiguredRewardItems(reward);
    const JokerKind kind = JokerKindOf(reward.rewardType);
    return kind == JokerKind::None ? RewardItems{} : CreateJokerRewardItems(kind, reward.Amount, reward.rarityType);
}

int RewardSystem::CalculateOfflineCoinReward(int hours, int coinsPerHour) {
    if (hours < 0 || coinsPerHour < 0) return 0;
    // Widened before multiplying, so a large product is clamped instead of overflowing.
    return ClampToInt(int64_t{hours} * coinsPerHour);
}

int RewardSystem::CoinsForHours(int hours) {
    return CalculateOfflineCoinReward(hours, OfflineEarningModel(EOfflineEarningReward::Coin).GetAmountPerHour());
}

bool RewardSystem::IsGameEndReward() {
    return *_isGameEndReward;
}

void RewardSystem::SetIsGameEndReward(bool value) {
    *_isGameEndReward = value;
    // Raised on each call with false, even if the flag was already down, so subscribers may hear
    // it more than once.
    if (!value) OnGameEndRewardFinished();
}

// Replaces the rewards of any earlier battle. A saved run, if given, is passed on to the new one.
void RewardSystem::Init(const ChapterConfig& chapter, bool isTutorial, const std::optional<SavedRunRewards>& savedRun) {
    battle = std::make_shared<BattleRewards>(chapter, isTutorial, savedRun);
}

BattleRewards& RewardSystem::Battle() const {
    // Fails with a clear message when a result arrives before Init, where a null pointer would
    // otherwise be dereferenced.
    if (!battle) throw std::logic_error("The battle's rewards are not planned yet.");
    return *battle;
}

DataRewardResult RewardSystem::ReceiveRewardWin(int waveIndex) {
    return Battle().ReceiveReward({.isWin = true, .waveIndex = waveIndex});
}

DataRewardResult RewardSystem::ReceiveRewardLoss(int waveIndex) {
    return Battle().ReceiveReward({.isWin = false, .waveIndex = waveIndex});
}

} // namespace economy
