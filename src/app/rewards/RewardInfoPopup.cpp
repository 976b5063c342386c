/*
 * Chooses the texts or the list for the reward bubble, has the view show them, then places the
 * bubble beside the tapped point. The three entry points check their data first and leave the view
 * untouched if a reward type is not configured or a joker has no texts. PlaceAt has to follow
 * Show, because it measures the bubble and Show sets its size.
 */
#include "app/rewards/RewardInfoPopup.h"

#include "app/rewards/JokerRewardInfoResolver.h"
#include "app/rewards/RewardInfoPopupView.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/shop/ShopResources.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/ui/widgets/BubbleTail.h"

namespace app {

REGISTER_COMPONENT(RewardInfoPopup)

namespace {

constexpr float kScreenMargin = 36;

const RewardData* FindConfigured(RewardType type) {
    const RewardData* look = AppData::Instance()->shopResources->GetRewardData(type);
    if (!look) {
        BetterDebug::LogError(fmt::format(
            "[RewardInfoPopup] Cannot show popup because reward type '{}' is not configured.", EnumName(type)));
    }
    return look;
}

// Most types pass on their keys for the view to look up. Offline coins need numbers inserted, so
// their texts are localized here and Localize stays false. The parameters are the hours, then the
// coins they are worth; an amount of -2 counts as 0 hours.
RewardInfoDto InfoOf(const RewardData& look, int amount) {
    if (look.rewardType != RewardType::OfflineCoinHours) return {look.title, look.description, true};
    const int hours = std::max(0, amount);
    const std::string coins = NumberUtils::FormatAmount(economy::RewardSystem::CoinsForHours(hours));
    return {Localize(look.title), WithHashParams(Localize(look.description), {std::to_string(hours), coins})};
}

} // namespace

void RewardInfoPopup::ShowPopup(RewardType type, Vec2 point, int amount) {
    const RewardData* look = FindConfigured(type);
    if (!look) return;
    if (look->title.empty() || look->description.empty())
        BetterDebug::LogWarning(fmt::format("Reward with type {} has no title or description", EnumName(type)));
    view->Show(InfoOf(*look, amount));
    PlaceAt(point);
}

void RewardInfoPopup::ShowPopup(const RewardItems& rewards, Vec2 point) {
    if (rewards.empty())
        BetterDebug::LogError("[RewardInfoPopup] Cannot show popup because the chest contains no rewards.");
    // All types are checked before the view is touched, so one unknown type stops the whole list
    // rather than leaving a gap in it.
    for (const RewardItemDTO& reward : rewards) {
        if (!FindConfigured(reward.rewardType)) return;
    }
    view->Show(rewards);
    PlaceAt(point);
}

void RewardInfoPopup::ShowJokerPopup(JokerKind kind, RarityType rarity, Vec2 point) {
    const std::optional<RewardInfoDto> info = JokerRewardInfoResolver::TryResolve(kind, rarity);
    if (!info) {
        BetterDebug::LogError(
            fmt::format("Joker info not found for kind={}, rarity={}", EnumName(kind), EnumName(rarity)));
        return;
    }
    view->Show(*info);
    PlaceAt(point);
}

/// On the side of the screen's middle, clear of a popup's title, and never over the screen's sides.
void RewardInfoPopup::PlaceAt(Vec2 point) {
    const Ref<RectTransform> bubble = RectTransform::Of(view);
    const Vec2 offset = offsetPosition * Canvas::ScreenScale();
    // The least distance from the bubble's middle to a screen edge: at scale 1, a bubble of 300 by
    // 200 pixels gives 186 by 136.
    const Vec2 reach = bubble->ScreenRect().Size() / 2.0f + kScreenMargin * Canvas::ScreenScale();
    const Vec2 screen = Screen::Size();

    Vec2 place = point + offset;
    // At scale 1 with an offset of 120 on a screen 1920 high, a point at y 300 puts the bubble at
    // 420, and one at 1500 puts it at 1380. Only y is mirrored.
    if (point.y > screen.y / 2) place.y = point.y - offset.y;
    bubble->SetPosition(Vec3(glm::clamp(place, reach, screen - reach), 0));
    // Needs the final position, since the point is converted into the bubble's own space.
    BubbleTail::PointAt(view->Owner(), bubble->ScreenToLocal(point));
}

} // namespace app
