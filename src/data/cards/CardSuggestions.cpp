/*
 * Turns the text keys of the battle's draw into card records. UpdatePlayerUpgradeData builds the
 * pool of upgrade cards from the turrets and the selected abilities, and GetSuggestedCards then
 * resolves its keys one by one, taking upgrades from that pool and other cards from AppData. The
 * pool must therefore be built before an upgrade key can be found. Its cards are shared records,
 * so a picture set during one lookup shows up wherever the same card is held.
 */
#include "data/cards/CardSuggestions.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/FindBy.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/cards/UpgradeCardResources.h"
#include "engine/core/Strings.h"
#include "foundation/logging/BetterDebug.h"

namespace data {

namespace {

constexpr std::string_view kTurretUpgradeKey = "UpgradeTurret";
constexpr std::string_view kAbilityUpgradeKey = "UpgradeAbility";
constexpr bool kIgnoreCase = true;

// "UpgradeTurret X" gives "X", and a key without a blank comes back whole. The result views the
// key's own characters, so the key must outlive it.
std::string_view AfterFirstBlank(std::string_view key) {
    const size_t blank = key.find(' ');
    return blank == std::string_view::npos ? key : key.substr(blank + 1);
}

std::shared_ptr<BaseItemData> FindAbilityUpgrade(const AppData& appData, std::string_view key) {
    const auto type = ParseEnum<AbilityType>(AfterFirstBlank(key));
    if (!type) return nullptr;
    // The pool has ability cards only for the abilities that were selected when
    // UpdatePlayerUpgradeData last ran.
    const auto card = FindSharedBy(appData.upgradeCard, &UpgradeItemData::abilityType, *type);
    const AbilityData* ability = appData.GetAbilityDataByType(*type);
    if (!card || !ability) return nullptr;
    card->sprite = ability->sprite;
    return card;
}

std::shared_ptr<BaseItemData> FindTurretUpgrade(const AppData& appData, std::string_view key,
                                                const NextLevelLookup& nextLevelOf) {
    const auto type = ParseEnum<TurretType>(AfterFirstBlank(key));
    if (!type) return nullptr;
    const auto card = FindSharedBy(appData.upgradeCard, &UpgradeItemData::turretType, *type);
    const TurretIconData* pictures =
        FindBy(appData.turretIconResources->turretIcons, &TurretIconData::turretType, *type);
    // The caller's function must not be empty, since calling an empty std::function throws.
    const std::optional<int> level = nextLevelOf(*type);
    // The level is used directly as an index. With five pictures, levels 0 to 4 resolve and level
    // 5 yields null; a negative level becomes a huge index in the cast and is refused as well.
    if (!card || !pictures || !level || static_cast<size_t>(*level) >= pictures->icons.size()) return nullptr;
    card->sprite = pictures->icons[static_cast<size_t>(*level)];
    return card;
}

// The member pointer picks which type field is set, so one template serves both families. The name
// has the prefix, blank, type form that the upgrade lookups take apart again.
template <class Type>
std::shared_ptr<UpgradeItemData> MakeUpgradeCard(std::string_view keyPrefix, Type UpgradeItemData::* field, Type type,
                                                 Sprite sprite) {
    auto card = std::make_shared<UpgradeItemData>();
    (*card).*field = type;
    card->itemName = fmt::format("{} {}", keyPrefix, type);
    card->sprite = std::move(sprite);
    return card;
}

} // namespace

// The order of the tests matters. A key that contains an upgrade prefix is settled there, and a
// failed upgrade stays null instead of falling through to the straight road. A missing swap or
// move card, by contrast, lets the key fall through.
std::shared_ptr<BaseItemData> FindSuggestedCard(const AppData& appData, std::string_view key,
                                                const NextLevelLookup& nextLevelOf) {
    if (Contains(key, kAbilityUpgradeKey)) return FindAbilityUpgrade(appData, key);
    if (Contains(key, kTurretUpgradeKey)) return FindTurretUpgrade(appData, key, nextLevelOf);
    if (const auto turret = ParseEnum<TurretType>(key, kIgnoreCase)) return appData.GetTurretItemDataByType(*turret);
    if (const auto road = ParseEnum<RoadType>(key, kIgnoreCase)) return appData.GetRoadItemDataByType(*road);
    if (const auto misc = ParseEnum<MiscType>(key, kIgnoreCase)) return appData.GetMiscItemDataByType(*misc);
    if (appData.swap && Contains(key, "Switch")) return appData.swap;
    if (appData.move && Contains(key, "Move")) return appData.move;
    if (Contains(key, "ExtraRange")) return appData.extraRange;
    return appData.GetRoadItemDataByType(RoadType::Straight);
}

// Rebuilds the pool from nothing. Cards handed out earlier stay alive with their holders, but
// lookups no longer find them, so this has to run again when the selected abilities change.
void AppData::UpdatePlayerUpgradeData() {
    upgradeCard.clear();
    for (const auto& turret : turrets) {
        upgradeCard.push_back(
            MakeUpgradeCard(kTurretUpgradeKey, &UpgradeItemData::turretType, turret->turretType, turret->sprite));
    }
    for (const AbilityItemPtr& card : CurrentPlayerData().SelectedAbilities()) {
        const AbilityData* ability = GetAbilityDataByType(card->abilityType);
        if (!ability) {
            BetterDebug::LogWarning(fmt::format("The ability {} has no definition.", card->abilityType));
            // Without a definition there is no sprite to read below, so the ability gets no
            // upgrade card.
            continue;
        }
        upgradeCard.push_back(
            MakeUpgradeCard(kAbilityUpgradeKey, &UpgradeItemData::abilityType, card->abilityType, ability->sprite));
    }
}

// Keys that resolve to null are dropped, so three keys may give two cards and positions need not
// match. A repeated upgrade key gives the same shared card twice.
AppData::Shared<BaseItemData> AppData::GetSuggestedCards(const std::vector<std::string>& suggestedCards,
                                                         const NextLevelLookup& nextLevelOf) const {
    Shared<BaseItemData> cards;
    for (const std::string& key : suggestedCards) {
        if (auto card = FindSuggestedCard(*this, key, nextLevelOf)) cards.push_back(std::move(card));
    }
    return cards;
}

AppData::Shared<BaseItemData> AppData::SuggestThreeRandomCards() const {
    return deckItemResources->GetThreeRandomItems();
}

StatList AppData::GetUpgradedStats(int upgradeLevel, TurretType turretType, const StatList& stats,
                                   const StatList& initialStats) const {
    return upgradeCardResources->GetUpgradedStats(upgradeLevel, turretType, stats, initialStats);
}

Reward AppData::GetNewBossReward() const {
    return {RewardType::Gem, BOSS_REWARD, Reward::kCertain};
}

} // namespace data
