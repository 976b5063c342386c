#include "menu/cards/collection/views/JokerResourceItemView.h"

#include "app/AppUI.h"
#include "data/AppData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace menu {

REGISTER_COMPONENT(JokerResourceItemView)

void JokerResourceItemView::OnBound() {
    itemButton->onClick.Subscribe(this, &JokerResourceItemView::ShowInfo);
}

void JokerResourceItemView::Initialize(JokerKind jokerKind, RarityType rank, int count) {
    _kind = jokerKind;
    _rarity = rank;
    countText->SetText(fmt::format("x{}", std::max(0, count)));
    if (_kind != JokerKind::TurretCard && _kind != JokerKind::AbilityCard) return;

    const RarityData* look = AppData::Instance()->GetRarityDataByType(rank);
    if (!look) return;
    if (look->turretJokerIcon) itemIcon->SetSprite(GetJokerItemIcon(_kind, *look));
    if (look->rarityItemBackgroundImage) rarityBackground->SetColor(look->rarityColor);
}

void JokerResourceItemView::ShowInfo() {
    app::AppUI::Instance()->ShowJokerRewardPopup(_kind, _rarity, Vec2(GetTransform()->Position()));
}

void JokerResourceItemView::SetClickAction(std::function<void()> action) {
    itemButton->onClick.Clear();
    if (action) itemButton->onClick.Subscribe(this, std::move(action));
}

void JokerResourceItemView::SetNotMergeableVisible(bool visible) {
    if (notMergeableView) notMergeableView->SetActive(visible);
}

Sprite JokerResourceItemView::Icon() const {
    return itemIcon->GetSprite();
}

Sprite JokerResourceItemView::GetJokerItemIcon(JokerKind jokerKind, const RarityData& rank) {
    return jokerKind == JokerKind::AbilityCard ? rank.abilityJokerIcon : rank.turretJokerIcon;
}

} // namespace menu
