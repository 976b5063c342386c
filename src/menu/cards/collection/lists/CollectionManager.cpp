/*
 * Coordinates the collection's lists: which section is visible, how cards are sorted, and when the
 * swap banner takes their place. Show hands the data to all three lists, hidden ones included, so
 * switching sections needs no new data. ActivateSection derives the visible list, the button
 * colours and the sort button from the section field. The sort button changes the mode first and
 * then asks CollectionTabUI for a refresh.
 */
#include "menu/cards/collection/lists/CollectionManager.h"

#include "app/text/DynamicTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/deck/SwapSelectionView.h"
#include "menu/cards/collection/lists/ItemsCollection.h"
#include "menu/cards/collection/lists/SkillsCollection.h"
#include "menu/cards/collection/lists/TowersCollection.h"

namespace menu {

REGISTER_COMPONENT(CollectionManager)

void CollectionManager::InitView() {
    swapSelectionView->Hide();
    sortButton->onClick.Subscribe(this, &CollectionManager::OnSortButtonClicked);
    towerSectionButton->onClick.Subscribe(this, [this] { SelectSection(Section::Towers); });
    skillSectionButton->onClick.Subscribe(this, [this] { SelectSection(Section::Skills); });
    itemSectionButton->onClick.Subscribe(this, [this] { SelectSection(Section::Items); });
    ActivateSection();
}

void CollectionManager::Show(const ItemViewData& data) {
    SetSortType(collectionTabType); // the language may have changed
    towersCollection->Show(data, collectionTabType);
    skillsCollection->Show(data, collectionTabType);
    itemsCollection->Show(data);
}

void CollectionManager::SetSortType(CollectionTabType mode) {
    const bool isOwnMode = mode == CollectionTabType::Type || mode == CollectionTabType::Level;
    // With None mapped to Rarity, the text key is SortRarity, SortType or SortLevel.
    collectionTabType = isOwnMode ? mode : CollectionTabType::Rarity;
    sortText->SetText(Localize(fmt::format("Sort{}", EnumName(collectionTabType))));
}

// Cycles from Rarity to Type to Level and back; None also leads to Rarity.
CollectionTabType CollectionManager::GetNextSortType(CollectionTabType mode) {
    if (mode == CollectionTabType::Rarity) return CollectionTabType::Type;
    return mode == CollectionTabType::Type ? CollectionTabType::Level : CollectionTabType::Rarity;
}

void CollectionManager::OnSortButtonClicked() {
    SetSortType(GetNextSortType(collectionTabType));
    CollectionTabUI::RefreshIfPresent();
}

void CollectionManager::SelectSection(Section selected) {
    // Set before the calls below: ActivateSection reads it, and so does anything that asks for the
    // selected tab during the two updates.
    section = selected;
    ActivateSection();
    CollectionTabUI::Instance()->UpdateBadges();
    CollectionTabUI::Instance()->UpdateMergeButton();
}

void CollectionManager::ActivateSection() {
    // Runs once for each section, so one call matches and the other two hide their lists and reset
    // their buttons.
    const auto activate = [this](Section candidate, Component& list, const Button& button) {
        list.SetActive(section == candidate);
        button.GetImage()->SetColor(section == candidate ? selectedColor : normalColor);
    };
    activate(Section::Towers, *towersCollection, *towerSectionButton);
    activate(Section::Skills, *skillsCollection, *skillSectionButton);
    activate(Section::Items, *itemsCollection, *itemSectionButton);
    sortButton->SetActive(section != Section::Items);
    // The refresh comes after the activation, so that the layout it forces includes the list just
    // shown. The items list draws from a plain pool and needs no such call.
    if (section == Section::Towers) towersCollection->RefreshVirtualizedViews();
    if (section == Section::Skills) skillsCollection->RefreshVirtualizedViews();
}

void CollectionManager::ShowTurretSwapSelection(const UnlockedTowerViewData& card) {
    content->SetActive(false);
    swapSelectionView->ShowTurret(card);
}

void CollectionManager::ShowAbilitySwapSelection(const UnlockedSkillViewData& card) {
    content->SetActive(false);
    swapSelectionView->ShowAbility(card);
}

void CollectionManager::ExitSwapSelection() {
    swapSelectionView->Hide();
    content->SetActive(true);
    // The lists were inactive during the swap, so the open section is activated again, which also
    // refreshes its grids.
    ActivateSection();
}

Vec3 CollectionManager::GetSwapPreviewWorldPosition() const {
    return swapSelectionView->GetPreviewWorldPosition();
}

} // namespace menu
