#include "features/seasonpass/views/SeasonPassUIUtility.h"

#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/rewards/ChestResources.h"
#include "data/design/shop/ShopResources.h"
#include "engine/core/Strings.h"
#include "features/seasonpass/service/SeasonPassClaimPolicy.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/StringHelper.h"
#include "monetization/purchases/IIapService.h"
#include <cmath>

namespace features::SeasonPassUIUtility {

namespace {

constexpr Color kGrey{0.28f, 0.32f, 0.35f, 1};
constexpr Color kPurple{0.58f, 0.16f, 0.82f, 1};
constexpr Color kBlue{0.02f, 0.61f, 0.91f, 1};
constexpr Color kGold{1, 0.67f, 0.05f, 1};
constexpr Color kGreen{0.19f, 0.71f, 0.52f, 1};
constexpr const char* kNotConfigured = "Not configured";

Color GetRewardCardColor(const SeasonPassRewardDefinition& definition, SeasonPassTrack track) {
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
    if (definition.iconOverride) return definition.iconOverride;
    if (definition.IsChest()) return ResolveChestSprite(definition.chestType);
    const auto& looks = AppData::Instance()->shopResources->rewardDatas;
    const RewardData* look = FindBy(looks, &RewardData::rewardType, definition.rewardType);
    return look ? look->icon : Sprite();
}

} // namespace

std::string FormatNumber(int value) {
    return StringHelper::FormatLocalizeNumber(value, "N0");
}

std::string FormatText(std::string_view key, int value) {
    return app::WithParam(app::Localize(key), FormatNumber(value));
}

std::string FormatRemaining(DateTime endUtc) {
    const TimeSpan left = std::max(endUtc - Time::DeviceUtcNow(), TimeSpan{});
    if (left.Days() >= 1) return FormatText("_SEASON_DAYS", static_cast<int>(std::ceil(left.TotalDays())));
    return app::WithParams(app::Localize("_SEASON_HOURS"), fmt::format("{:02}", left.Hours()),
                           fmt::format("{:02}", left.Minutes()));
}

std::string FormatFraction(int score, int target) {
    return FormatNumber(score) + "/" + FormatNumber(target);
}

std::string FormatProgress(const SeasonPassConfigSO& config, const SeasonPassProgress& progress,
                           std::string_view finishedKey) {
    if (progress.IsFinished()) return app::Localize(finishedKey);
    if (progress.ReachedLevel >= config.maximumLevel)
        return FormatFraction(progress.ScoreIntoLevel, progress.ScoreRequiredForLevel);
    return FormatFraction(progress.TotalScore, config.GetCumulativeScoreRequired(progress.NextLevel));
}

std::string HumanizeId(std::string_view id) {
    if (Trim(id).empty()) return kNotConfigured;
    std::string name;
    for (const std::string_view word : Split(id, "-_")) {
        if (word.empty()) continue;
        if (!name.empty()) name += ' ';
        name += ToUpper(word.substr(0, 1));
        name += word.substr(1);
    }
    return name;
}

std::string GetRewardName(std::string_view id) {
    const std::string key = fmt::format("SeasonReward_{}", id);
    return app::IsValidTextKey(key) ? app::Localize(key) : HumanizeId(id);
}

SeasonPassRecords SortSummary(const SeasonPassConfigSO& config, SeasonPassRecords records) {
    std::erase_if(records, [](const SeasonPassRewardRecord& record) { return record.amount < 1; });
    std::ranges::stable_sort(records, {}, [&](const SeasonPassRewardRecord& record) {
        const SeasonPassRewardDefinition* definition = config.rewardCatalog.TryResolve(record.rewardId);
        return std::pair(definition ? -definition->presentationPriority : 0, record.rewardId);
    });
    return records;
}

SeasonPassRecords GetOfferPreview(const SeasonPassConfigSO& config, SeasonPassTrack track, int maximumItems) {
    SeasonPassRecords totals;
    for (int level = 1; level <= config.maximumLevel; ++level) {
        const SeasonPassRewardSlot* slot = config.GetReward(level, track);
        if (slot && !Trim(slot->rewardId).empty()) AddOrAccumulate(totals, {slot->rewardId, slot->amount});
    }
    totals = SortSummary(config, std::move(totals));
    if (std::ssize(totals) > maximumItems) totals.resize(std::max(maximumItems, 0));
    return totals;
}

SeasonPassRewardPresentation Resolve(const SeasonPassConfigSO& config, const SeasonPassRewardSlot* slot,
                                     SeasonPassTrack track) {
    if (!SeasonPassClaimPolicy::IsConfiguredSlot(config, slot)) return {{}, kGrey, kNotConfigured, false};
    const SeasonPassRewardDefinition& definition = *config.rewardCatalog.TryResolve(slot->rewardId);
    return {GetIcon(definition), GetRewardCardColor(definition, track), GetRewardName(definition.id), true};
}

Sprite ResolveChestSprite(ChestType type) {
    const ChestData* chest = AppData::Instance()->chestResources->Get(type);
    return chest ? chest->chestIcon : Sprite();
}

std::string GetPrice(const SeasonPassOfferConfig& offer) {
    const auto store = AppServiceLocator::Get<monetization::IIapService>();
    const auto product = store ? store->TryGetProduct(offer.productId) : std::nullopt;
    return product && !Trim(product->LocalisedPrice).empty() ? product->LocalisedPrice : offer.fallbackPrice;
}

std::string FormatOriginalPrice(const SeasonPassOfferConfig& offer) {
    return Trim(offer.originalPrice).empty() ? "" : "<s>" + offer.originalPrice + "</s>";
}

std::string FormatDiscount(const SeasonPassOfferConfig& offer) {
    if (!offer.showDiscount || offer.DiscountPercent() == 0) return {};
    return FormatText("_SEASON_DISCOUNT", offer.DiscountPercent());
}

std::string GetPassName(SeasonPassTrack track) {
    return app::Localize(track == SeasonPassTrack::Epic ? "_SEASON_EPIC_PASS" : "_SEASON_LEGENDARY_PASS");
}

} // namespace features::SeasonPassUIUtility
