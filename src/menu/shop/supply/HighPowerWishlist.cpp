/*
 * Builds the list of cards that can be wished for and stores the chosen ones in the current
 * profile. The list is gathered from the deck first and then from all owned cards, with each type
 * entered once. Saving filters the choice down to owned types, checks the limit, and writes to the
 * profile only if something changed. The change stays in memory and is logged; the caller has to
 * save the profile after a true result.
 */
#include "menu/shop/supply/HighPowerWishlist.h"

#include "analytics/AnalyticManager.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/cards/CardFamily.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/save/UserProfile.h"
#include "engine/core/Strings.h"
#include "foundation/math/Saturating.h"
#include "foundation/text/StringHelper.h"

#include <set>

namespace menu {

namespace {

using Catalog = std::vector<HighPowerWishlistCardData>;

// Falls back when the key is empty or its translation is blank, so a card still has a label. A
// usable name is returned as it is, without trimming.
std::string NameOr(const std::string& key, std::string_view fallback) {
    const std::string name = key.empty() ? "" : Localize(key);
    return Trim(name).empty() ? std::string(fallback) : name;
}

// A type without a definition still gets an entry, with its enum name as the label and a default
// sprite.
HighPowerWishlistCardData CreateTurretCardData(const TurretItem& card) {
    const auto definition = AppData::Instance()->GetTurretItemDataByType(card.turretType);
    return {.key = {HighPowerCardKind::Turret, int(card.turretType)},
            .ClassType = AppData::Instance()->GetClassTypeByTurretType(card.turretType),
            .DisplayName = NameOr(definition ? definition->itemName : "", EnumName(card.turretType)),
            .Icon = definition ? definition->sprite : Sprite()};
}

HighPowerWishlistCardData CreateAbilityCardData(const AbilityItem& card) {
    const AbilityData* definition = AppData::Instance()->GetAbilityDataByType(card.abilityType);
    return {.key = {HighPowerCardKind::Ability, int(card.abilityType)},
            .ClassType = AppData::Instance()->GetClassTypeByAbilityType(card.abilityType),
            .DisplayName = NameOr(definition ? definition->abilityName : "", EnumName(card.abilityType)),
            .Icon = definition ? definition->sprite : Sprite()};
}

// Appends the types not yet in the catalog. The first entry for a key wins, so the order of the
// calls decides whether a type counts as equipped.
template <class Card>
void AddNewTypes(Catalog& catalog, const Cards<Card>& cards, bool areEquipped,
                 HighPowerWishlistCardData (*describe)(const Card&)) {
    for (const CardPtr<Card>& card : cards) {
        if (!card || card->CardType() == Card::Type::None) continue;
        HighPowerWishlistCardData entry = describe(*card);
        entry.IsEquipped = areEquipped;
        // The key includes the kind, so a turret and an ability with the same number both stay.
        if (std::ranges::count(catalog, entry.key, &HighPowerWishlistCardData::key) == 0) catalog.push_back(entry);
    }
}

/// Each once, in ascending order.
template <class Card>
std::vector<typename Card::Type> OwnedAmong(const std::vector<typename Card::Type>& wished) {
    // The set removes duplicates and sorts, which gives a choice one stored form: picking 7 and
    // then 3 yields 3, 7. SaveWishlist relies on this when it compares lists.
    std::set<typename Card::Type> types;
    for (const CardPtr<Card>& card : OwnedCards<Card>()) {
        if (std::ranges::count(wished, card->CardType()) > 0) types.insert(card->CardType());
    }
    types.erase(Card::Type::None);
    return {types.begin(), types.end()};
}

// Types 3 and 7 become "3,7", and an empty list becomes an empty string.
template <class Type>
std::string JoinNumbers(const std::vector<Type>& types) {
    std::string text;
    for (const Type type : types)
        text += fmt::format("{}{}", text.empty() ? "" : ",", int(type));
    return text;
}

void LogWishlistSaved(const HighPowerSupplyState& before, const HighPowerSupplyState& now) {
    analytics::AnalyticManager::LogEvent(
        "HighPowerWishlistSaved",
        {{"previous_turrets", JoinNumbers(before.wishlistTurrets)},
         {"previous_abilities", JoinNumbers(before.wishlistAbilities)},
         {"turrets", JoinNumbers(now.wishlistTurrets)},
         {"abilities", JoinNumbers(now.wishlistAbilities)},
         {"selected_count", std::to_string(now.wishlistTurrets.size() + now.wishlistAbilities.size())},
         {"save_count", std::to_string(now.wishlistSaveCount)}});
}

} // namespace

Catalog HighPowerWishlist::GetOrderedWishlistCards() {
    Catalog catalog;
    // The deck goes in before the owned cards; otherwise its types would be entered as not
    // equipped and sorted among the rest.
    AddNewTypes(catalog, CurrentDeckList<TurretItem>().Items(), true, CreateTurretCardData);
    AddNewTypes(catalog, CurrentDeckList<AbilityItem>().Items(), true, CreateAbilityCardData);
    // Marks the end of the deck entries. Only what follows is sorted, so the deck keeps its own
    // order, turrets before abilities.
    const auto equipped = std::ssize(catalog);
    AddNewTypes(catalog, OwnedCards<TurretItem>(), false, CreateTurretCardData);
    AddNewTypes(catalog, OwnedCards<AbilityItem>(), false, CreateAbilityCardData);
    std::ranges::sort(catalog.begin() + equipped, catalog.end(), {}, [](const HighPowerWishlistCardData& card) {
        // Lower case makes the order ignore capitals, and the key settles equal names so that the
        // order is the same each time.
        return std::pair(StringHelper::CustomToLower(card.DisplayName), card.key);
    });
    return catalog;
}

bool HighPowerWishlist::SaveWishlist(const std::vector<TurretType>& turretTypes,
                                     const std::vector<AbilityType>& abilityTypes) {
    // Filtering comes before the limit, so duplicates and types the player does not own take up no
    // place.
    const auto turrets = OwnedAmong<TurretItem>(turretTypes);
    const auto abilities = OwnedAmong<AbilityItem>(abilityTypes);
    if (std::ssize(turrets) + std::ssize(abilities) > MaximumWishlistCount) {
        BetterDebug::LogWarning(
            fmt::format("[HighPowerSupply] A maximum of {} cards can be wishlisted.", MaximumWishlistCount));
        return false;
    }
    HighPowerSupplyState& state = CurrentProfile().highPowerSupply;
    // Plain equality is enough for lists stored by this method, because they are in ascending
    // order. An unchanged choice is neither counted nor logged.
    if (turrets == state.wishlistTurrets && abilities == state.wishlistAbilities) return false;
    // Must be a copy: `state` refers to the profile itself, and the log needs the lists from
    // before the assignments.
    const HighPowerSupplyState before = state;
    state.wishlistTurrets = turrets;
    state.wishlistAbilities = abilities;
    // Counted before logging, so the event's save count includes this save.
    CountUp(state.wishlistSaveCount);
    LogWishlistSaved(before, state);
    return true;
}

} // namespace menu
