/*
 * Shows one reward with background, icon, amount and an info button that opens the explaining
 * bubble. The UpdateView overloads for a Reward and for a RewardItemDTO both go through the one
 * that takes sprites, which also shows the root and sets up a plain info button. They then replace
 * that button's handler with one that knows more, such as the rarity, so the order of these calls
 * matters.
 */
#include "app/rewards/RewardView.h"

#include "app/AppUI.h"
#include "data/AppData.h"
#include "data/design/shop/ShopResources.h"
#include "economy/rewards/JokerRewards.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"

namespace app {

REGISTER_COMPONENT(RewardView)

namespace {

// Compared with the squared length, so it stands for a length of 0.00001.
constexpr float kNoTint = 1e-10f;

// Treats a colour with all four channels at zero as not set. Opaque black has a squared length of
// 1 because of its alpha, and so stays black.
Color TintOrWhite(Color color) {
    const float squaredLength = color.r * color.r + color.g * color.g + color.b * color.b + color.a * color.a;
    return squaredLength < kNoTint ? Color::White() : color;
}

} // namespace

// May return null, after logging it; callers have to check.
const RewardData* RewardView::GetRewardData(RewardType rewardType) {
    const RewardData* look = AppData::Instance()->shopResources->GetRewardData(rewardType);
    if (!look)
        OrvCrashDebug::LogWarning(fmt::format("RewardView.GetRewardData missing rewardType={}", EnumName(rewardType)));
    return look;
}

void RewardView::InitView() {
    root->SetActive(false);
}

void RewardView::UpdateView(const Reward& newReward, bool showAmount, Vec2 infoPopupOffset,
                            const std::optional<std::string>& amountTextOverride) {
    reward = newReward;
    if (const RewardData* look = GetRewardData(reward.rewardType)) {
        UpdateView(look->background, look->icon, look->rewardColor, reward.Amount, reward.rewardType);
        // Replaces the handler set inside UpdateView, which carries an amount of 1 and no rarity,
        // with one for the real reward and offset.
        SetupInfoButton(reward, infoPopupOffset);
    } else {
        UpdateView({}, {}, Color::White(), reward.Amount, reward.rewardType);
    }
    // These two come last because UpdateView writes its own amount text and turns it on.
    ApplyAmountTextOverride(amountTextOverride);
    ActiveAmountText(showAmount);
}

void RewardView::UpdateView(const Sprite& background, const Sprite& icon, Color color, int count, RewardType rewardType,
                            bool useThousandsSuffix) {
    const std::string subject = fmt::format("rewardType={}, amount={}", EnumName(rewardType), count);
    OrvCrashDebug::AssignSprite(iconImage, icon, "RewardView icon bind " + subject, true);
    // Without an icon the image object is hidden, whereas the background object stays active.
    iconImage->SetActive(static_cast<bool>(icon));
    OrvCrashDebug::AssignSprite(backgroundImage, background, "RewardView background bind " + subject, true);
    backgroundImage->SetColor(TintOrWhite(color));
    SetAmountText("X" + NumberUtils::FormatAmount(StringHelper::FormatLocalizeNumber(count), useThousandsSuffix));
    if (!icon || !background) {
        OrvCrashDebug::LogWarning(
            fmt::format("RewardView fallback {}, iconNull={}, backgroundNull={}", subject, !icon, !background));
    }
    UpdateViewInvisible(rewardType);
}

void RewardView::UpdateView(const RewardItemDTO& dto) {
    UpdateView(dto.background, dto.icon, dto.color, dto.amount, dto.rewardType);
    // Set again to add the rank, without which a joker would get the general bubble instead of its
    // own.
    SetupInfoButton({.rewardType = dto.rewardType, .Amount = 1, .rarityType = dto.rank});
}

// Despite the name, it makes the view visible. Sprites and amount text stay as they were, and a
// type without data keeps the button's earlier handler.
void RewardView::UpdateViewInvisible(RewardType rewardType) {
    root->SetActive(true);
    if (GetRewardData(rewardType)) SetupInfoButton({.rewardType = rewardType, .Amount = 1});
}

void RewardView::Hide() {
    // Undoes ForceScaleUp, so the next showing starts from the base scale.
    Root()->SetLocalScale(baseScale);
    root->SetActive(false);
}

void RewardView::ApplyAmountTextOverride(const std::optional<std::string>& text) {
    if (text) amount->SetText(*text);
}

void RewardView::ActiveAmountText(bool active) {
    amount->SetActive(active);
}

// Also turns the text on, so a caller that wants it hidden has to call ActiveAmountText(false)
// afterwards.
void RewardView::SetAmountText(std::string text) {
    amount->SetText(std::move(text));
    ActiveAmountText(true);
}

// Swaps the sprite only: an icon object hidden earlier for lack of a sprite stays hidden.
void RewardView::UpdateIcon(const Sprite& icon) {
    iconImage->SetSprite(icon);
}

void RewardView::SetIconScale(float scale) {
    iconImage->GetTransform()->SetLocalScale(Vec3(scale));
}

void RewardView::SetShineEffectActive(bool active) {
    if (shineEffect) shineEffect->SetActive(active);
}

void RewardView::ForceScaleUp() {
    Root()->SetLocalScale(Vec3(1));
}

// Gives the button a single handler for the reward in shown. The reward and offset are copied into
// it, so later changes to the reward field do not reach it.
void RewardView::SetupInfoButton(const Reward& shown, Vec2 offset) {
    if (!infoButton) {
        BetterDebug::LogWarning(
            fmt::format("[RewardView] Info button is missing for reward type '{}'.", EnumName(shown.rewardType)));
        return;
    }
    // Views are filled more than once, even within one UpdateView; without clearing, a tap would
    // open several bubbles.
    infoButton->onClick.Clear();
    infoButton->onClick.Subscribe(this, [this, shown, offset] {
        // Raised before the check below, so listeners hear of the tap even when no bubble opens.
        OnInfoClicked();
        if (!GetRewardData(shown.rewardType)) return;
        // Worked out at the tap, as the view may have moved since it was set up.
        const Vec2 point = Vec2(RectTransform::Of(Owner())->WorldCenter()) + offset;
        const JokerKind joker = economy::JokerKindOf(shown.rewardType);
        // A joker without a rarity falls back to the general bubble, since its texts could not
        // name a rank.
        if (joker != JokerKind::None && shown.rarityType != RarityType::None)
            AppUI::Instance()->ShowJokerRewardPopup(joker, shown.rarityType, point);
        else
            AppUI::Instance()->ShowRewardPopup(shown.rewardType, point, shown.Amount);
    });
}

void RewardView::SetInfoButtonState(bool active) {
    // The button is optional, and a view without one simply ignores the call.
    if (!infoButton) return;
    infoButton->SetInteractable(active);
    infoButton->SetActive(active);
}

} // namespace app
