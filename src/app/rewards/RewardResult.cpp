/*
 * Fills a small reward icon with its sprite and amount and links its tap to the explaining bubble.
 * The shorter Init looks up the icon and hands over to the longer one.
 */
#include "app/rewards/RewardResult.h"

#include "app/AppUI.h"
#include "economy/rewards/CardFamilies.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"

namespace app {

REGISTER_COMPONENT(RewardResult)

void RewardResult::Init(const Sprite& icon, RewardType type, std::string_view count) {
    IconImg->SetSprite(icon);
    CountTxt->SetText(NumberUtils::FormatAmount(count));
    // Init may run again on the same item; without this, one tap would also open the bubble of the
    // earlier type.
    btn->onClick.Unsubscribe(this);
    // The position is read at the tap, so the bubble finds the icon even after the list has
    // scrolled.
    btn->onClick.Subscribe(
        this, [this, type] { AppUI::Instance()->ShowRewardPopup(type, Vec2(GetTransform()->Position()), 1); });
}

void RewardResult::Init(RewardType type, int amount) {
    Init(economy::LookItem(type, amount).icon, type, std::to_string(amount));
}

void RewardResult::SetState(bool state) {
    GetComponent<Image>()->SetRaycastTarget(state);
    IconImg->SetRaycastTarget(state);
    btn->SetInteractable(state);
    btn->SetEnabled(state); // Even one that is not interactable keeps touches from what it lies on.
}

} // namespace app
