#include "menu/shop/daily/DailyDeals.h"

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/decks/CardQueries.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"
#include "foundation/math/DrawOne.h"
#include "foundation/text/NumberFormat.h"
#include "foundation/time/TimeUtils.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/sections/ShopSectionView.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace menu::DailyDeals {
namespace {

using economy::AbilityRewards;
using economy::RewardSystem;
using economy::TurretRewards;

constexpr float kDiscountChance = 0.25f;
constexpr std::pair<int, float> kDiscountChances[] = {{10, 0.50f}, {15, 0.35f}, {20, 0.10f}, {25, 0.05f}};
/// One mixed print card in so many holds greenprints.
constexpr int kGreenprintOdds = 4;
constexpr int kFifthSlot = 4;
constexpr int kSixthSlot = 5;

bool IsPrint(RewardType kind) {
    return kind == RewardType::Blueprint || kind == RewardType::Greenprint;
}

bool IsOfTurret(RewardType kind) {
    return kind == RewardType::Blueprint || kind == RewardType::Turret;
}

int CalculateDiscountPercentage() {
    const float roll = Random::Value();
    float sum = 0;
    for (const auto& [percentage, weight] : kDiscountChances) {
        sum += weight;
        if (roll < sum) return percentage;
    }
    return kDiscountChances[0].first;
}

RewardType DrawKind(const SectionItem& item) {
    using enum RewardType;
    switch (item.Rewards.empty() ? None : item.Rewards.front().rewardType) {
    case Gem:
        return Gem;
    case RandomBlueprint:
        return Blueprint;
    case RandomPrint:
        return Random::Range(0, kGreenprintOdds) == kGreenprintOdds - 1 ? Greenprint : Blueprint;
    case RandomGreenprint:
        return Greenprint;
    case RandomTurret:
        return Turret;
    case RandomAbility:
        return Ability;
    default:
        return None;
    }
}

template <class Type>
std::optional<int> DrawIndex(const std::vector<Type>& ownedTypes) {
    if (ownedTypes.empty()) return std::nullopt;
    return static_cast<int>(DrawOne(ownedTypes));
}

DailyShopCardDto DrawCard(const SectionItem& item, int slot) {
    const int discount = CalculateDiscount();
    const RewardType kind = DrawKind(item);
    if (kind == RewardType::None || kind == RewardType::Gem) return {.rewardType = kind, .sku = item.sku};
    const auto index =
        IsOfTurret(kind) ? DrawIndex(TurretRewards::OwnedTypes()) : DrawIndex(AbilityRewards::OwnedTypes());
    if (!index) return {.sku = item.sku};
    return {.rewardType = kind, .discountPercentage = discount, .Index = index, .sku = item.sku, .slotIndex = slot};
}

template <class Family, class Card>
void Describe(DailyDeal& deal) {
    const auto type = static_cast<typename Family::Type>(deal.card.Index.value_or(0));
    if (IsPrint(deal.card.rewardType)) {
        deal.reward = Family::PrintItem(type, CurrentProgression().lastUnlockedChapter + 1);
        return;
    }
    deal.reward = Family::CardItem(type, RarityType::Common);
    deal.card.mergeableAfterClaim = CardQueries<Card>::IsMergeableAfterClaim(Card{type, RarityType::Common});
}

template <NamedEnum Type>
bool IsCardType(int index) {
    return index != int(Type::None) && IsDefined(Type(index));
}

/// A saved deal may be of a type that this version does not have.
bool HasKnownType(const DailyShopCardDto& card) {
    const int index = card.Index.value_or(0);
    return IsOfTurret(card.rewardType) ? IsCardType<TurretType>(index) : IsCardType<AbilityType>(index);
}

DailyDeal PutOnSale(const DailyShopCardDto& drawn, const SectionItem& item) {
    DailyDeal deal{drawn, {}};
    const RewardType kind = drawn.rewardType;
    if (kind != RewardType::Gem && !HasKnownType(drawn)) return {{.sku = drawn.sku}, {}};
    Price price = ShopCatalogue::PriceAt(item, 0);
    if (kind == RewardType::Gem && !item.Rewards.empty()) {
        deal.reward = economy::LookItem(kind, item.Rewards.front().Amount);
        deal.reward.text = item.itemName;
    } else if (IsOfTurret(kind)) {
        Describe<TurretRewards, TurretItem>(deal);
    } else if (kind == RewardType::Greenprint || kind == RewardType::Ability) {
        Describe<AbilityRewards, AbilityItem>(deal);
    } else {
        return {{.sku = drawn.sku}, {}};
    }
    if (kind != RewardType::Gem)
        price.cost = float(100 - drawn.discountPercentage) / 100 * (price.cost * float(deal.reward.amount));
    deal.reward.rewardType = kind;
    deal.reward.price = price;
    deal.card.title = deal.reward.text;
    deal.card.price = DecimalNumber(price.cost).Format();
    deal.card.amount = deal.reward.amount;
    return deal;
}

void SetNewData(const ShopSection& section, DateTime periodEnd, bool hasRefreshed) {
    std::vector<DailyShopCardDto> cards;
    const int count = std::min(int(section.SectionItems.size()), ShopSectionView::kMaxCards);
    for (int slot = 0; slot < count; ++slot) {
        const SectionItem& item = section.SectionItems[slot];
        cards.push_back(PutOnSale(DrawCard(item, slot), item).card);
    }
    CurrentProfile().lastDailyShopUpdateTime =
        LastDailyShopUpdate{.RefreshTime = periodEnd, .hasRefreshed = hasRefreshed, .savedItems = std::move(cards)};
    Hub().SaveProfile();
}

void MarkAsBought(const DailyShopCardDto& bought) {
    auto& record = CurrentProfile().lastDailyShopUpdateTime;
    if (!record || !record->savedItems) return;
    DailyShopCardDto* saved = FindBy(*record->savedItems, &DailyShopCardDto::sku, bought.sku);
    // A new set may have come while the player was confirming.
    if (saved && saved->rewardType == bought.rewardType && saved->Index == bought.Index) saved->alreadyBought = true;
}

int AbilityCount(const std::string& sku) {
    const SectionItem* item = ShopCatalogue::FindItem(SectionTypes::Daily, sku);
    return item && !item->Rewards.empty() ? item->Rewards.front().Amount : 1;
}

} // namespace

const LastDailyShopUpdate& Refresh(const ShopSection& section) {
    const auto& record = CurrentProfile().lastDailyShopUpdateTime;
    if (!record || TimeUtils::HasSurelyPassed(record->RefreshTime)) {
        SetNewData(section, app::TimeManager::UtcNow().AddHours(RefreshIntervalPerHour), false);
    } else if (!record->savedItems || record->savedItems->empty()) {
        SetNewData(section, record->RefreshTime, false);
    }
    return *record;
}

bool Redraw(const ShopSection& section) {
    const LastDailyShopUpdate& record = Refresh(section);
    if (record.hasRefreshed) return false;
    SetNewData(section, record.RefreshTime, true);
    return true;
}

std::vector<DailyDeal> Current(const ShopSection& section) {
    std::vector<DailyDeal> deals;
    for (DailyShopCardDto saved : *Refresh(section).savedItems) {
        if (saved.rewardType != RewardType::Gem) saved.slotIndex = int(deals.size());
        const SectionItem* item = FindBy(section.SectionItems, &SectionItem::sku, saved.sku);
        deals.push_back(item ? PutOnSale(saved, *item) : DailyDeal{});
    }
    return deals;
}

int CalculateDiscount() {
    return Random::Value() < kDiscountChance ? CalculateDiscountPercentage() : 0;
}

FeatureType FeatureOfSlot(int slotIndex) {
    if (slotIndex == kFifthSlot) return FeatureType::DailyShopFifthSlot;
    return slotIndex == kSixthSlot ? FeatureType::DailyShopSixthSlot : FeatureType::None;
}

bool IsDailySlotLock(int slotIndex) {
    const FeatureType feature = FeatureOfSlot(slotIndex);
    return feature != FeatureType::None && CurrentProgression().IsFeatureLocked(feature);
}

bool CanGrant(const DailyShopCardDto& card) {
    if (!card.Index) {
        BetterDebug::LogError(
            fmt::format("[DailySectionItemView] Daily deal '{}' ({}) has no reward Index — purchase aborted.", card.sku,
                        EnumName(card.rewardType)));
        return false;
    }
    if (HasKnownType(card)) return true;
    const bool isOfTurret = IsOfTurret(card.rewardType);
    const char* prints = isOfTurret ? "blueprint " : "greenprint ";
    BetterDebug::LogError(fmt::format(
        "[DailySectionItemView] Invalid {} value {} for {}daily deal '{}' — purchase aborted.",
        isOfTurret ? "TurretType" : "AbilityType", *card.Index, IsPrint(card.rewardType) ? prints : "", card.sku));
    return false;
}

void Grant(const DailyShopCardDto& card) {
    Device().preferences->SetInt(card.sku, 1);
    const int type = card.Index.value();
    if (card.rewardType == RewardType::Blueprint) {
        RewardSystem::AddBlueprints(card.amount, RewardSystem::kDefaultTypeLimit, TurretType(type), true);
    } else if (card.rewardType == RewardType::Greenprint) {
        RewardSystem::AddGreenprints(card.amount, RewardSystem::kDefaultTypeLimit, AbilityType(type), true);
    } else if (card.rewardType == RewardType::Turret) {
        RewardSystem::UnlockTurrets(1, RarityType::Common, TurretType(type));
    } else if (card.rewardType == RewardType::Ability) {
        RewardSystem::UnlockAbilities(AbilityCount(card.sku), RarityType::Common, AbilityType(type));
    }
    MarkAsBought(card);
    Hub().SaveProfile();
}

} // namespace menu::DailyDeals
