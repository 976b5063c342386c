/*
 * Defines which rewards the season's ids stand for. CreateProjectDefaults supplies the starting
 * entries, including old ids that mirror current ones. Lookup, index and duplicate check all
 * compare ids through SeasonPassRewardRecord::NormalizeId, so they agree on what counts as the
 * same id. TryResolve builds its index from the entries on first use, which means the list has to
 * be complete before the first lookup. GetValidationErrors reads the list directly and does not
 * touch that index.
 */
#include "data/design/rewards/SeasonPassRewardCatalogSO.h"

#include "data/records/SeasonPassProfileState.h"
#include <algorithm>
#include <set>

namespace data {

namespace {

// Pairs of an old id and the id whose entry it copies. The second must exist among the entries
// built before it in CreateProjectDefaults, because the search there does not handle a miss.
constexpr std::pair<const char*, const char*> kLegacyAliases[] = {
    {"card_common_1", "common_skill"},
    {"card_uncommon_1", "uncommon_card"},
    {"legendary_skill_crate", "legendary_skill"},
    {"chip", "random_print"},
    {"elixir", "blueprint_1"},
    {"shard_hero_1", "random_blueprint"},
    {"shard_hero_2", "random_greenprint"},
    {"tower_crate", "gold_chest"},
    {"legendary_tower_crate", "platinum_chest"},
};

SeasonPassRewardDefinition Standard(std::string id, RewardType type, int priority) {
    return {.id = std::move(id), .rewardType = type, .presentationPriority = priority};
}

// Filled by position in the member order of SeasonPassRewardDefinition, so a new member there must
// be matched here. The type limit is 1 instead of the usual 3.
SeasonPassRewardDefinition Chest(std::string id, ChestType type, int priority, std::string note = {}) {
    return {std::move(id), SeasonPassRewardGrantMode::Chest, RewardType::Chest, type, 1, {}, priority, std::move(note)};
}

} // namespace

std::string SeasonPassRewardDefinition::NormalizedId() const {
    return SeasonPassRewardRecord::NormalizeId(id);
}

std::vector<SeasonPassRewardDefinition> SeasonPassRewardCatalogSO::CreateProjectDefaults() {
    std::vector<SeasonPassRewardDefinition> entries = {
        Standard("coin", RewardType::Coin, 20),
        Standard("coin_hour", RewardType::OfflineCoinHours, 30),
        Standard("gem", RewardType::Gem, 100),
        Standard("silver_key", RewardType::SilverKey, 70),
        Standard("golden_key", RewardType::GoldenKey, 80),
        Standard("blueprint_1", RewardType::Blueprint, 40),
        Standard("random_print", RewardType::RandomPrint, 40),
        Standard("random_blueprint", RewardType::RandomBlueprint, 50),
        Standard("random_greenprint", RewardType::RandomGreenprint, 50),
        Standard("common_tower", RewardType::CommonTower, 60),
        Standard("common_skill", RewardType::CommonSkill, 50),
        Standard("uncommon_card", RewardType::UncommonCard, 60),
        Standard("legendary_skill", RewardType::LegendarySkill, 90),
        Chest("gold_chest", ChestType::Gold, 80),
        Chest("platinum_chest", ChestType::Plat, 90),
        Chest("silver_chest", ChestType::Silver, 75, "Post-level-cap reward granted every configured score interval."),
    };
    for (const auto& [alias, preferred] : kLegacyAliases) {
        // Takes a copy, so growing the vector below cannot invalidate it. The alias keeps the
        // type, chest and priority of its model: "tower_crate" becomes a Gold chest with priority
        // 80, just like "gold_chest".
        SeasonPassRewardDefinition entry = *std::ranges::find(entries, preferred, &SeasonPassRewardDefinition::id);
        entry.id = alias;
        entry.designerNote = fmt::format("Legacy alias. Prefer {} for new content.", preferred);
        entries.push_back(std::move(entry));
    }
    return entries;
}

bool SeasonPassRewardCatalogSO::IsSupportedStandardReward(RewardType rewardType) {
    using enum RewardType;
    // These lie inside the accepted range but cannot be granted as standard rewards. Chests, for
    // one, need the Chest grant mode, which carries a chest type.
    constexpr RewardType kExcluded[] = {Chest, CoinToken, TryAgain, CoinHours, DailyMedal, WeeklyMedal};
    // Relies on the order of the RewardType values: a new one placed between Coin and
    // OfflineCoinHours is accepted unless it is also listed above.
    return rewardType >= Coin && rewardType <= OfflineCoinHours && std::ranges::count(kExcluded, rewardType) == 0;
}

const SeasonPassRewardDefinition* SeasonPassRewardCatalogSO::TryResolve(std::string_view rewardId) const {
    if (rewardById.empty()) {
        for (size_t i = 0; i < rewards.size(); ++i)
            rewardById.emplace(rewards[i].NormalizedId(), i);
        // Drops entries without an id, so that a blank reward id resolves to null instead of to
        // one of them.
        rewardById.erase("");
    }
    const auto found = rewardById.find(SeasonPassRewardRecord::NormalizeId(rewardId));
    // The index stores positions and not pointers, so it still fits when the catalog is copied
    // together with its entries.
    return found == rewardById.end() ? nullptr : &rewards.at(found->second);
}

std::vector<std::string> SeasonPassRewardCatalogSO::GetValidationErrors() const {
    std::vector<std::string> errors;
    std::set<std::string> seen;
    int position = 0;
    for (const SeasonPassRewardDefinition& entry : rewards) {
        ++position;
        const std::string id = entry.NormalizedId();
        if (id.empty()) {
            errors.push_back(fmt::format("Reward catalog entry {} has no ID.", position));
            // The remaining messages name the entry by its id, so one without an id is reported by
            // position alone.
            continue;
        }
        // A duplicate is still checked further, so its other problems show up in the same run.
        if (!seen.insert(id).second) errors.push_back(fmt::format("Reward ID '{}' is duplicated.", id));
        // Chest entries are judged by chest type alone; their rewardType would be refused as a
        // standard reward.
        if (entry.IsChest()) {
            if (entry.chestType == ChestType::None)
                errors.push_back(fmt::format("Chest reward '{}' has no ChestType.", id));
        } else if (entry.grantMode != SeasonPassRewardGrantMode::StandardReward) {
            errors.push_back(fmt::format("Reward '{}' has an unknown grant mode.", id));
        } else if (!IsSupportedStandardReward(entry.rewardType)) {
            errors.push_back(
                fmt::format("Reward '{}' uses unsupported standard reward type '{}'.", id, entry.rewardType));
        }
    }
    return errors;
}

} // namespace data
