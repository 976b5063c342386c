/*
 * Fills one reward tile from a milestone row and opens the matching explanation on a tap. Init
 * keeps both the row and the look derived from it: the card grants from the row and previews the
 * look, and the tap handler reads both.
 */
#include "menu/battletab/chapters/MileStoneRewardItem.h"

#include "app/AppUI.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "menu/battletab/chapters/MileStoneRewards.h"

namespace menu {
namespace {

constexpr float kSmallFactor = 0.7f;

} // namespace

REGISTER_COMPONENT(MileStoneRewardItem)

void MileStoneRewardItem::Init(const MileStoneRewardData& row) {
    rewardData = row;
    look = DescribeMileStoneReward(row);
    icon->SetSprite(look.icon);
    icon->SetActive(static_cast<bool>(look.icon));
    bg->SetSprite(look.background);
    // A colour with zero alpha counts as none given, and the background keeps the colour it has.
    if (look.color.a > 0) bg->SetColor(look.color);
    value->SetText("X" + NumberUtils::FormatAmount(row.value));
    infoButton->onClick.Clear();
    infoButton->onClick.Subscribe(this, [this] { OnInfoButtonClicked(); });
}

void MileStoneRewardItem::SetSmall() {
    const Ref<RectTransform> rect = RectTransform::Of(Owner());
    // Scales the present size, so each call shrinks the tile again: 100 becomes 70, then 49. Init
    // doesn't restore it.
    rect->SetSizeDelta(rect->SizeDelta() * kSmallFactor);
}

void MileStoneRewardItem::SetEarned(bool earned) {
    earnedTag->SetActive(earned);
}

void MileStoneRewardItem::SetTakesTaps(bool takesTaps) {
    infoButton->SetActive(takesTaps);
}

void MileStoneRewardItem::OnInfoButtonClicked() const {
    const Vec2 position(RectTransform::Of(Owner())->WorldCenter());
    // Jokers are explained by kind and rarity, which a reward type alone would not tell.
    if (rewardData.category == MilestoneCategory::Joker)
        app::AppUI::Instance()->ShowJokerRewardPopup(rewardData.jokerKind, rewardData.rarityType, position);
    else
        app::AppUI::Instance()->ShowRewardPopup(look.rewardType, position, 1);
}

} // namespace menu
