/*
 * Sets the prizes out around the wheel and turns it to a chosen one. InitItems has to run before
 * RotateTo, which looks the prize up among the slices and lets AngleOf divide by their number.
 * Both use AngleOf, the items with a minus and the wheel with a plus, so the two cancel out when a
 * spin ends.
 */
#include "features/rewards/spinner/LuckySpinView.h"

#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "economy/rewards/CardFamilies.h"
#include "engine/core/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "features/rewards/spinner/LuckySpinRules.h"
#include "foundation/tween/TweenUtils.h"

#include <algorithm>

namespace features {
namespace {

constexpr float kFullTurn = 360;
constexpr float kHalfTurn = 180;
// Whole turns, so they lengthen the spin without moving its end.
constexpr float kLeadInDegrees = 3 * kFullTurn;
// Has to stay below half a slice, which is 22.5 degrees on a wheel of 8, or the wheel would stop
// on a neighbour.
constexpr int kJitterDegrees = 10;

} // namespace

REGISTER_COMPONENT(LuckySpinItemView)
REGISTER_COMPONENT(LuckySpinView)

void LuckySpinItemView::Init(const LuckySpinItemData& slice) {
    const int amount = LuckySpinRules::AmountOf(slice.rewardType);
    const RewardItemDTO look = economy::LookItem(slice.rewardType, amount);
    icon->SetSprite(look.icon);
    if (slice.rewardType == RewardType::RareTower || slice.rewardType == RewardType::RareSkill)
        icon->SetColor(look.color);
    // An amount of zero marks the slice that gives no item.
    amountText->SetText(amount > 0 ? std::to_string(amount) : Localize("_SPIN_AGAIN"));
}

void LuckySpinItemView::KeepUpright() {
    icon->GetTransform()->SetRotation(kNoRotation);
    amountText->GetTransform()->SetRotation(kNoRotation);
}

float LuckySpinView::AngleOf(std::ptrdiff_t slice) const {
    // With 8 slices, slice 2 gives 45 * 2 + 180 = 270.
    return kFullTurn / static_cast<float>(slices.size()) * static_cast<float>(slice) + kHalfTurn;
}

void LuckySpinView::InitItems(const std::vector<LuckySpinItemData>& itemsData) {
    slices = itemsData;
    for (std::ptrdiff_t i = 0; i < std::ssize(slices); ++i) {
        // Views from an earlier call are filled again, and new ones are made only where they run
        // out.
        if (i == std::ssize(itemViews))
            itemViews.push_back(itemTemplate.Instantiate<LuckySpinItemView>(rotatingPart->Owner()));
        itemViews[i]->Init(slices[i]);
        itemViews[i]->GetTransform()->SetLocalEulerAngles({0, 0, -AngleOf(i)});
        // Has to follow the item's own turn, which tilts its icon and text.
        itemViews[i]->KeepUpright();
    }
}

void LuckySpinView::TurnTo(float degrees) {
    rotatingPart->SetLocalEulerAngles({0, 0, degrees});
    for (const Ref<LuckySpinItemView>& item : itemViews)
        item->KeepUpright();
}

void LuckySpinView::RotateTo(RewardType rewardType, std::function<void()> onFinish) {
    // Takes the first slice of this type when several share it.
    const auto slice = std::ranges::find(slices, rewardType, &LuckySpinItemData::rewardType) - slices.begin();
    const auto jitter = static_cast<float>(Random::Cosmetic().Range(-kJitterDegrees, kJitterDegrees));
    spin.Stop();
    // Counts from 0, not from where the last spin stopped. Slice 2 of 8 ends at 270 + 1080 = 1350
    // degrees, give or take the jitter.
    spin = TweenUtils::To(
        this, [] { return 0.0f; }, [this](float angle) { TurnTo(angle); }, AngleOf(slice) + kLeadInDegrees + jitter,
        duration, {.ease = Ease::OutQuart});
    spin.OnComplete(this, [onFinish = std::move(onFinish)] {
        // The wheel turns on while the game is in the background, and its sound waits there.
        if (const auto sounds = app::SoundManager::Instance()) sounds->StopSfx(EClipType::SpinnerRoll);
        onFinish();
    });
    app::PlaySfx(EClipType::SpinnerRoll);
}

} // namespace features
