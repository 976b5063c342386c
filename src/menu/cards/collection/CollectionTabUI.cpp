#include "menu/cards/collection/CollectionTabUI.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "data/AppData.h"
#include "data/DataHub.h"
#include "data/cards/CardFamily.h"
#include "data/cards/decks/CardQueries.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "menu/cards/collection/CollectionViewData.h"
#include "menu/cards/collection/deck/DeckManager.h"
#include "menu/cards/collection/lists/CollectionManager.h"
#include "menu/frame/InfoPanelController.h"
#include "menu/frame/bars/BottomMenuUI.h"

namespace menu {

REGISTER_COMPONENT(CollectionTabUI)

namespace {

constexpr int kCardsThatRevealMerging = 3;

DeckViewData MakeDeckViewData() {
    DeckViewData deck;
    deck.DeckData = AppData::Instance()->GetPlayerSelectedTurrets();
    deck.AbilityData = AppData::Instance()->GetPlayerSelectedAbilities();
    return deck;
}

ItemViewData MakeItemViewData(Cards<TurretItem> turrets, Cards<AbilityItem> abilities) {
    ItemViewData items;
    items.TowerData = AppData::Instance()->GetTurretItemDatasWithTurretItem(turrets);
    items.TurretItems = std::move(turrets);
    items.AbilityData = AppData::Instance()->GetAbilityItemDatasWithAbilityItem(abilities);
    items.AbilityItems = std::move(abilities);
    return items;
}

ItemViewData MakeListsViewData() {
    const AppData& design = *AppData::Instance();
    PlayerInventory& inventory = CurrentInventory();
    inventory.EnsureInitialized();
    ItemViewData items = MakeItemViewData(inventory.GetCollectionTurrets(), inventory.GetCollectionAbilities());
    for (const auto& [currency, balance] : Hub().GetAllItemsBalances())
        items.ItemBalances[currency] = balance;
    items.ItemData = design.itemResources->itemDatas;
    items.ToBeFoundTurretItems = design.GetLockedTurrets(OwnedCards<TurretItem>());
    items.ToBeFoundTurretData = design.GetTurretItemDatasWithTurretItem(items.ToBeFoundTurretItems);
    items.ToBeFoundAbilityItems = design.GetLockedAbilities(OwnedCards<AbilityItem>());
    items.ToBeFoundAbilityData = design.GetAbilityItemDatasWithAbilityItem(items.ToBeFoundAbilityItems);
    return items;
}

bool OwnsEnoughEqualTurrets() {
    std::map<std::pair<TurretType, RarityType>, int> counts;
    for (const TurretItemPtr& card : OwnedCards<TurretItem>()) {
        if (++counts[{card->turretType, card->rarityType}] >= kCardsThatRevealMerging) return true;
    }
    return false;
}

template <class Card>
BadgeType SectionBadge() {
    if (CardQueries<Card>::IsAnyNew()) return BadgeType::Alert;
    if (CardQueries<Card>::IsAnyReplaceable()) return BadgeType::BetterCard;
    return CardQueries<Card>::IsAnyMergeable() ? BadgeType::Alert : BadgeType::None;
}

} // namespace

void CollectionTabUI::RefreshIfPresent() {
    if (instance) instance->UpdateData();
}

void CollectionTabUI::ShowDeckIfPresent() {
    RefreshIfPresent();
    if (instance) instance->SnapScrollToTop();
}

bool CollectionTabUI::OpenMergingIfDue() {
    UserProfile& profile = CurrentProfile();
    if (profile.isMergeButtonActive) return true;
    if (!profile.IsTutorialCompleted(TutorialKeys::Merge) && !OwnsEnoughEqualTurrets()) return false;
    profile.isMergeButtonActive = true;
    Hub().SaveProfile();
    return true;
}

void CollectionTabUI::OnBound() {
    instance = this;
}

void CollectionTabUI::InitView() {
    deckManager->InitView();
    collectionManager->InitView();
    mergeButton->onClick.Subscribe(this, &CollectionTabUI::OnMergeButtonClicked);
    classInfoButton->onClick.Subscribe(this, &CollectionTabUI::OnClassInfoButtonClicked);
    classInfoButton->SetActive(!CurrentProgression().IsFeatureLocked(FeatureType::GuidePopup));
    AppData::TurretMarkedAsSeen.Subscribe(this, [this] { UpdateBadges(); });
    AppData::AbilityMarkedAsSeen.Subscribe(this, [this] { UpdateBadges(); });
}

void CollectionTabUI::OnFirstFrame() {
    const app::NavigationManager& navigation = *app::NavigationManager::Instance();
    const float gap = navigation.TopUnsafe() + static_cast<float>(distanceFromTopOffset);
    const Ref<RectTransform> frame = RectTransform::Of(scrollRect);
    frame->SetOffsets(frame->OffsetMin() + Vec2(0, navigation.BottomUnsafe()), {frame->OffsetMax().x, -gap});
}

void CollectionTabUI::UpdateData() {
    deckManager->Show(MakeDeckViewData());
    collectionManager->Show(MakeListsViewData());
    if (AppData::Instance()->GetTurretItemDatasWithTurretItem(OwnedCards<TurretItem>()).empty()) {
        BetterDebug::LogError("Instance is missing Data");
        return;
    }
    UpdateBadges();
    OpenMergingIfDue();
    UpdateMergeButton();
}

void CollectionTabUI::UpdateBadges() {
    towersTabBadgeView->UpdateBadge(SectionBadge<TurretItem>());
    skillTabBadgeView->UpdateBadge(SectionBadge<AbilityItem>());
    mergeableMarker->SetActive(collectionManager->IsTurretTabSelected() ? AppData::IsAnyTurretMergeable()
                                                                        : AppData::IsAnyAbilityMergeable());
    if (BottomMenuUI::IsExist()) BottomMenuUI::Instance()->UpdateCollectionIcons();
}

void CollectionTabUI::UpdateMergeButton() {
    mergeButton->SetActive(CurrentProfile().isMergeButtonActive && !collectionManager->IsItemTabSelected());
}

void CollectionTabUI::OnMergeButtonClicked() {
    const bool turrets = collectionManager->IsTurretTabSelected();
    const auto owned = std::make_shared<ItemViewData>(turrets ? MakeItemViewData(OwnedCards<TurretItem>(), {})
                                                              : MakeItemViewData({}, OwnedCards<AbilityItem>()));
    app::NavigationManager::Instance()->ShowMenu(
        turrets ? app::UIScreenName::TurretMergeTabMenu : app::UIScreenName::SkillMergeTabMenu, owned);
}

void CollectionTabUI::OnClassInfoButtonClicked() {
    app::PlaySfx(EClipType::StandardBtn);
    classInfoPanel->TogglePopup();
}

void CollectionTabUI::SetScroll(bool on) {
    scrollRect->SetEnabled(on);
}

void CollectionTabUI::SetScrollPositionToTop() {
    scrollRect->StopMovement();
    scrollRect->SetVerticalNormalizedPosition(1);
}

void CollectionTabUI::SnapScrollToTop() {
    SetScrollPositionToTop();
    Start(SnapScrollToTopAfterLayout());
}

Task<> CollectionTabUI::SnapScrollToTopAfterLayout() {
    for (int frame = 0; frame < 2; ++frame) {
        co_await EndOfFrame();
        Canvas::ForceUpdateCanvases();
        SetScrollPositionToTop();
    }
}

} // namespace menu
