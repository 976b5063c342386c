/*
 * Turns a typed line into a card in the current inventory and saves the profile. The line is cut
 * at its underscores, and type, rarity and level are checked in that order; the first failed check
 * answers with an error and returns before anything is added. Turrets and abilities share one
 * template, which picks the matching `ClassOf` by the parsed type.
 */
#include "devtools/text/GameConsole.h"

#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/CardFamily.h"
#include "data/design/cards/CardProgressionRules.h"
#include "devtools/console/Controls.h"
#include "foundation/text/Messages.h"

namespace devtools::GameConsole {

namespace {

// Positions after the split: `add_turret_Cannon_Rare_5` gives add, turret, Cannon, Rare, 5, so the
// type is at index 2. `kFieldCount` is then 5, the least number of fields; further ones are
// ignored.
enum Field { kType = 2, kRarity, kLevel, kFieldCount };

void Answer(const std::string& message) {
    app::NavigationManager::Instance()->ShowError(message);
}

/// By its exact name or its number; `None` for anything else.
template <NamedEnum E>
E ParseMember(std::string_view text) {
    const E value = ParseEnum<E>(text).value_or(E(ParseInt(text).value_or(0)));
    return IsDefined(value) ? value : E::None;
}

std::optional<ClassType> ClassOf(TurretType type) {
    // The design data is looked up first, so a type without it gives no class, and `ProcessAdding`
    // refuses the card.
    if (!AppData::Instance()->GetTurretItemDataByType(type)) return std::nullopt;
    return AppData::Instance()->GetClassTypeByTurretType(type);
}

std::optional<ClassType> ClassOf(AbilityType type) {
    if (!AppData::Instance()->GetAbilityDataByType(type)) return std::nullopt;
    return AppData::Instance()->GetClassTypeByAbilityType(type);
}

template <class Card>
void ProcessAdding(std::string_view text, std::string_view family) {
    const std::vector<std::string_view> fields = Split(text, "_");
    if (fields.size() < kFieldCount) return Answer(Localize(Messages::IncorrectInput));
    const auto type = ParseMember<typename Card::Type>(fields[kType]);
    const auto rarity = ParseMember<RarityType>(fields[kRarity]);
    const std::optional<ClassType> classType = ClassOf(type);
    if (!classType || !CardProgressionRules::IsPlayableRank(rarity)) return Answer(Localize(Messages::IncorrectInput));
    // Levels are typed as they are stored, from 0.
    const std::optional<int> level = ParseInt(fields[kLevel]);
    // The display maximum counts from 1 and the stored level from 0, so the maximum itself is
    // refused: with a maximum of 20, 0 to 19 pass.
    if (!level || *level < 0 || *level >= CardProgressionRules::GetMaxDisplayLevel(rarity))
        return Answer(Localize(Messages::InvalidLevel));

    Answer(fmt::format("Adding {}: Type={}, Rarity={}, Level={}", family, fields[kType], fields[kRarity], *level));
    CardFamily<Card>::Collection(CurrentInventory()).AddCardToDeck({type, rarity, *classType, *level});
    Hub().SaveProfile();
}

} // namespace

bool CanProcessInput(std::string_view text) {
    using namespace ConsoleCommands;
    return std::ranges::any_of(std::array{AddTurret, Exit, LoadChapter, AddAbility},
                               [text](std::string_view word) { return Contains(text, word); });
}

void ProcessInput(std::string_view text) {
    if (text.starts_with(ConsoleCommands::AddTurret)) ProcessAdding<TurretItem>(text, "turret");
    if (text.starts_with(ConsoleCommands::AddAbility)) ProcessAdding<AbilityItem>(text, "Ability");
}

} // namespace devtools::GameConsole
