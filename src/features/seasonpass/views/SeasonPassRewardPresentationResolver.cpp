/*
 * Turns a reward slot into the icon, colour and name that a view draws. The claim policy decides
 * first whether the slot is configured: one that fails becomes a grey placeholder without a
 * picture, and one that passes is looked up in the catalog and handed to the helpers. No result is
 * kept, so shop and chest pictures are read from AppData on every call that needs them.
 */
#include "features/seasonpass/views/SeasonPassRewardPresentationResolver.h"

#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/rewards/ChestResources.h"
#include "data/design/shop/ShopResources.h"
#include "features/seasonpass/service/SeasonPassClaimPolicy.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"

namespace features::SeasonPassRewardPresentationResolver {

namespace {

constexpr Color kGrey{0.28f, 0.32f, 0.35f, 1};
constexpr Color kPurple{0.58f, 0.16f, 0.82f, 1};
constexpr Color kBlue{0.02f, 0.61f, 0.91f, 1};
constexpr Color kGold{1, 0.67f, 0.05f, 1};
constexpr Color kGreen{0.19f, 0.71f, 0.52f, 1};

Color GetRewardCardColor(const SeasonPassRewardDefinition& definition, SeasonPassTrack track) {
    // Tested before the switch, so a chest's own rewardType plays no part in its colour.
    if (definition.IsChest()) return track == SeasonPassTrack::Legendary ? kPurple : kBlue;
    switch (definition.rewardType) {
    case RewardType::Gem:
        return kGold;
    case RewardType::GoldenKey:
    case RewardType::CommonSkill:
    case RewardType::UncommonCard:
    case RewardType::LegendarySkill:
        return kPurple;
    case RewardType::RandomGreenprint:
        return kGreen;
    default:
        return kBlue;
    }
}

Sprite GetIcon(const SeasonPassRewardDefinition& definition) {
    // The first source that applies wins: the definition's own picture, even for a chest, then the
    // chest's, then the shop entry with the same rewardType. With no such entry the Sprite stays
    // empty.
    if (definition.iconOverride) return definition.iconOverride;
    if (definition.IsChest()) return ResolveChestSprite(definition.chestType);
    const auto& looks = AppData::Instance()->shopResources->rewardDatas;
    const RewardData* look = FindBy(looks, &RewardData::rewardType, definition.rewardType);
    return look ? look->icon : Sprite();
}

} // namespace

SeasonPassRewardPresentation Resolve(const SeasonPassConfigSO& config, const SeasonPassRewardSlot* slot,
                                     SeasonPassTrack track) {
    if (!SeasonPassClaimPolicy::IsConfiguredSlot(config, slot))
        return {{}, kGrey, Localize(SeasonPassUIUtility::kNotConfigured), false};
    // The dereference relies on the check above having turned away null slots and ids that the
    // catalog lacks.
    const SeasonPassRewardDefinition& definition = *config.rewardCatalog.TryResolve(slot->rewardId);
    return {GetIcon(definition), GetRewardCardColor(definition, track),
            SeasonPassUIUtility::GetRewardName(definition.id), true};
}

Sprite ResolveChestSprite(ChestType type) {
    const ChestData* chest = AppData::Instance()->chestResources->Get(type);
    return chest ? chest->chestIcon : Sprite();
}

} // namespace features::SeasonPassRewardPresentationResolver
