/*
 * Joins the cards in the player's save with their design definitions, to tell which turrets and
 * abilities are selected, owned or still locked. The save is looked up at each call, so the
 * answers follow a load or a change of deck. Card lists become definition lists through
 * `DefinitionsOf`, and some of the methods then drop the gaps with `WithoutMissing`. Callers of
 * the others must expect null entries.
 */
#include "data/AppData.h"

#include "data/CurrentSave.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"

namespace data {

namespace {

// Entry i belongs to card i. A card whose type has no definition gives a null entry, which keeps
// the positions aligned.
AppData::Shared<TurretItemData> DefinitionsOf(const AppData& appData, const Cards<TurretItem>& cards) {
    AppData::Shared<TurretItemData> definitions;
    for (const TurretItemPtr& card : cards)
        definitions.push_back(appData.GetTurretItemDataByType(card->turretType));
    return definitions;
}

std::vector<const AbilityData*> DefinitionsOf(const AppData& appData, const Cards<AbilityItem>& cards) {
    std::vector<const AbilityData*> definitions;
    for (const AbilityItemPtr& card : cards)
        definitions.push_back(appData.GetAbilityDataByType(card->abilityType));
    return definitions;
}

// Afterwards the positions no longer match those of the cards.
template <class Definitions>
Definitions WithoutMissing(Definitions definitions) {
    std::erase(definitions, nullptr);
    return definitions;
}

// Goes through the enum and makes a new card for each type the player lacks, in enum order. With
// types None, A, B and C and only A owned, the result holds B and C. These cards are for the
// caller alone and are not added to the save.
template <class Card, class ClassOf>
Cards<Card> MissingCards(const Cards<Card>& owned, ClassOf classOf) {
    using Type = typename Card::Type;
    Cards<Card> missing;
    for (const Type type : EnumValues<Type>()) {
        if (type == Type::None || FindCardOfType(owned, type)) continue;
        missing.push_back(CopyCard(Card{type, RarityType::Common, classOf(type), 0}));
    }
    return missing;
}

} // namespace

PlayerDeckItem& AppData::GetPlayerCurrentDeck() const {
    return CurrentDeck();
}

AppData::Shared<TurretItemData> AppData::GetPlayerSelectedTurrets() const {
    return DefinitionsOf(*this, CurrentPlayerData().SelectedTurrets());
}

std::vector<const AbilityData*> AppData::GetPlayerSelectedAbilities() const {
    return DefinitionsOf(*this, CurrentPlayerData().SelectedAbilities());
}

std::vector<TurretType> AppData::GetPlayerSelectedTurretTypes() const {
    std::vector<TurretType> types;
    // The gaps must go first, since the loop dereferences each entry.
    for (const auto& turret : WithoutMissing(GetPlayerSelectedTurrets()))
        types.push_back(turret->turretType);
    return types;
}

AppData::Shared<TurretItemData> AppData::GetAllPlayerTurretsDatas() const {
    return DefinitionsOf(*this, CurrentPlayerData().AllPlayerTurrets());
}

AppData::Shared<TurretItemData> AppData::GetTurretItemDatasWithTurretItem(const Shared<TurretItem>& cards) const {
    return WithoutMissing(DefinitionsOf(*this, cards));
}

std::vector<const AbilityData*> AppData::GetAbilityItemDatasWithAbilityItem(const Shared<AbilityItem>& cards) const {
    return WithoutMissing(DefinitionsOf(*this, cards));
}

// A type without a definition is still listed, with the class `None` and a logged warning.
Cards<TurretItem> AppData::GetLockedTurrets(const Shared<TurretItem>& items) const {
    return MissingCards(items, [this](TurretType type) { return GetClassTypeByTurretType(type); });
}

Cards<AbilityItem> AppData::GetLockedAbilities(const Shared<AbilityItem>& items) const {
    return MissingCards(items, [this](AbilityType type) { return GetClassTypeByAbilityType(type); });
}

std::vector<TurretType> AppData::GetTurretsBasedOnTags(const std::vector<TurretTagType>& tagTypes) const {
    std::vector<TurretType> types;
    for (const auto& turret : turrets) {
        const auto hasTag = [&](TurretTagType tag) { return std::ranges::count(turret->turretTags, tag) > 0; };
        // A turret needs all the tags and a place in the current deck. With two tags asked for,
        // one that has a single match is left out; with no tags, the whole deck qualifies as far
        // as it has definitions.
        if (std::ranges::all_of(tagTypes, hasTag) && CurrentDeck().PlayerTurrets->HasEqual(turret->turretType))
            types.push_back(turret->turretType);
    }
    return types;
}

} // namespace data
