/*
 * Converts between joker kinds and reward types by searching one shared table, so both directions
 * agree as long as no kind or reward appears in it twice.
 */
#include "economy/rewards/JokerRewards.h"

#include "foundation/Prelude.h"

namespace economy {

namespace {

// A kind or reward without a row here converts to None.
constexpr std::pair<JokerKind, RewardType> kJokerRewards[] = {
    {JokerKind::Blueprint, RewardType::JokerBlueprint},
    {JokerKind::Greenprint, RewardType::JokerGreenprint},
    {JokerKind::TurretCard, RewardType::JokerTurretCard},
    {JokerKind::AbilityCard, RewardType::JokerAbilityCard},
};

} // namespace

JokerKind JokerKindOf(RewardType rewardType) {
    for (const auto& [kind, reward] : kJokerRewards) {
        if (reward == rewardType) return kind;
    }
    return JokerKind::None;
}

RewardType RewardTypeOf(JokerKind jokerKind) {
    for (const auto& [kind, reward] : kJokerRewards) {
        if (kind == jokerKind) return reward;
    }
    return RewardType::None;
}

} // namespace economy
