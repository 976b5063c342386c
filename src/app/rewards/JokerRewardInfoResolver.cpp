/*
 * Turns a joker's kind and rarity into finished, localized texts. TryResolve maps the kind to a
 * reward type, takes that type's text keys from the shop resources and, for card jokers, fills in
 * the rarity's name.
 */
#include "app/rewards/JokerRewardInfoResolver.h"

#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "data/design/shop/ShopResources.h"
#include "engine/core/Strings.h"
#include "foundation/text/Utf8.h"

namespace app::JokerRewardInfoResolver {

RewardType GetRewardType(JokerKind kind) {
    switch (kind) {
    case JokerKind::Blueprint:
        return RewardType::JokerBlueprint;
    case JokerKind::Greenprint:
        return RewardType::JokerGreenprint;
    case JokerKind::TurretCard:
        return RewardType::JokerTurretCard;
    case JokerKind::AbilityCard:
        return RewardType::JokerAbilityCard;
    default:
        return RewardType::None;
    }
}

std::optional<RewardInfoDto> TryResolve(JokerKind kind, RarityType rarity) {
    const RewardType type = GetRewardType(kind);
    if (type == RewardType::None) return std::nullopt;
    const RewardData* look = AppData::Instance()->shopResources->GetRewardData(type);
    // Keys made only of spaces count as missing too, and one missing key is enough to give up.
    if (!look || Trim(look->title).empty() || Trim(look->description).empty()) return std::nullopt;

    // Localize keeps its default of false because the texts are already looked up here; a second
    // lookup would treat them as keys.
    RewardInfoDto info{LocalizeOrKey(look->title), LocalizeOrKey(look->description)};
    if (kind == JokerKind::TurretCard || kind == JokerKind::AbilityCard) {
        const std::string rank = AppData::Instance()->rarityResources->GetDisplayName(rarity);
        info.Title = WithParam(info.Title, rank);
        info.Description = WithParam(info.Description, rank);
    }
    // Comes after the rank is inserted, so that the rank is in capitals as well.
    info.Title = Utf8::ToUpperCase(info.Title);
    return info;
}

} // namespace app::JokerRewardInfoResolver
