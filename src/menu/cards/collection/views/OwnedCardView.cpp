#include "menu/cards/collection/views/OwnedCardView.h"

#include "app/NavigationManager.h"
#include "data/cards/decks/CardQueries.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/CardPopups.h"
#include "menu/cards/collection/views/CardFace.h"

namespace menu {

using app::UIScreenName;

template <class Card>
void OwnedCardView<Card>::Show(const Data& data) {
    boundData = data;
    ShowFace(data);
    button->onClick.Subscribe(this, [this] { OnClick(); });
    face->SetLevelUpLook(data.ShowLevelUp && HasPrintsForNextLevel(*card));
    RefreshBadge();
}

template <class Card>
void OwnedCardView<Card>::UpdateOnlyView(const Data& data) {
    ShowFace(data);
    constexpr bool kNeedsCoins = std::is_same_v<Card, TurretItem>;
    const bool ready = kNeedsCoins ? CardQueries<Card>::IsUpgradeable(*card) : HasPrintsForNextLevel(*card);
    face->SetLevelUpLook(data.ShowLevelUp && ready);
}

template <class Card>
void OwnedCardView<Card>::ShowFace(const Data& data) {
    card = CardOf(data);
    const std::string prefix = std::is_same_v<Card, TurretItem> ? "Unlocked-Tower-" : "Unlocked-Ability-";
    Owner()->SetName(prefix + EnumName(card->CardType()));
    face->Show(data.RarityColor, PictureOf(data), data.ClassIcon, data.ClassBackground);
    face->ShowLevel(card->level);
    button->onClick.Clear();
}

template <class Card>
void OwnedCardView<Card>::RefreshBadge() {
    if (!CardOf(boundData)) return;
    const BadgeType badge = ChooseBadge();
    if (badge == BadgeType::BetterCard) Owner()->SetAsFirstSibling();
    badgeView->UpdateBadge(badge);
}

template <class Card>
BadgeType OwnedCardView<Card>::ChooseBadge() const {
    using Queries = CardQueries<Card>;
    const bool merging = IsOnMergeScreen();
    const bool replaceable = boundData.IsReplaceable ? *boundData.IsReplaceable : Queries::IsReplaceable(*card);
    if (!merging && replaceable) return BadgeType::BetterCard;

    const bool showsMerges = CurrentMenuName() != UIScreenName::MainMenu && card->rarityType != MaxRarity;
    if (showsMerges && Queries::IsMergeable(*card)) return BadgeType::Alert;
    if (!merging && Queries::IsNew(card->CardType())) return BadgeType::New;

    const bool best = boundData.IsBest ? *boundData.IsBest : Queries::IsBest(card);
    return best && !boundData.ShowLevelUp && Queries::IsUpgradeable(*card) ? BadgeType::Upgrade : BadgeType::None;
}

template <class Card>
bool OwnedCardView<Card>::IsOnMergeScreen() {
    constexpr bool kIsTurret = std::is_same_v<Card, TurretItem>;
    return CurrentMenuName() == (kIsTurret ? UIScreenName::TurretMergeTabMenu : UIScreenName::SkillMergeTabMenu);
}

template <class Card>
void OwnedCardView<Card>::SetNotMergeableVisible(bool visible) {
    if (notMergeableView) notMergeableView->SetActive(visible);
}

template class OwnedCardView<TurretItem>;
template class OwnedCardView<AbilityItem>;

using OwnedTowerView = OwnedCardView<TurretItem>;
using OwnedSkillView = OwnedCardView<AbilityItem>;
REGISTER_COMPONENT(OwnedTowerView)
REGISTER_COMPONENT(OwnedSkillView)

} // namespace menu
