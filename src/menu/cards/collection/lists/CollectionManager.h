/*
 * Keeps the open section and the sort mode, and directs view data, button clicks and swaps
 * accordingly. InitView wires the buttons and opens the first section; Show then fills the lists
 * in the current mode. A swap begins with one of the two swap selection calls and ends with
 * ExitSwapSelection, which leaves the section as it was.
 */
#pragma once

#include "menu/cards/collection/lists/CardOrder.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

class ItemsCollection;
class SkillsCollection;
class SwapSelectionView;
class TowersCollection;
struct ItemViewData;

/// The lists under the deck: it switches between towers, skills and items, holds their sort mode, and gives their
/// place to the waiting card while the player chooses a deck card to replace.
class CollectionManager : public Component {
public:
    // Also hides the swap banner, so the view starts outside a selection.
    void InitView();
    void Show(const ItemViewData& data);

    bool IsTurretTabSelected() const { return section == Section::Towers; }
    bool IsItemTabSelected() const { return section == Section::Items; }
    // The getter has the name of the class and hides it in this scope, hence the menu:: here and
    // at the field.
    Ref<menu::TowersCollection> TowersCollection() const { return towersCollection; }
    Ref<SkillsCollection> AbilityCollection() const { return skillsCollection; }

    // Stores anything but Type and Level as Rarity. The lists keep their order until the next
    // Show.
    void SetSortType(CollectionTabType mode);
    static CollectionTabType GetNextSortType(CollectionTabType mode);

    void ShowTurretSwapSelection(const UnlockedTowerViewData& card);
    void ShowAbilitySwapSelection(const UnlockedSkillViewData& card);
    void ExitSwapSelection();
    // Meant for a running swap: the position is that of the preview chosen when the banner opened.
    Vec3 GetSwapPreviewWorldPosition() const;

private:
    enum class Section { Towers, Skills, Items };

    void OnSortButtonClicked();
    void SelectSection(Section selected);
    void ActivateSection();

    Ref<menu::TowersCollection> towersCollection;
    Ref<SkillsCollection> skillsCollection;
    Ref<ItemsCollection> itemsCollection;
    // Switched off for the length of a swap.
    Ref<SceneObject> content;
    Ref<SwapSelectionView> swapSelectionView;
    Ref<Button> towerSectionButton;
    Ref<Button> skillSectionButton;
    Ref<Button> itemSectionButton;
    Ref<Button> sortButton;
    Ref<Text> sortText;
    // Tints of the section buttons: this one for the open section, normalColor for the others.
    Color selectedColor;
    Color normalColor;
    FIELDS(towersCollection, skillsCollection, itemsCollection, content, swapSelectionView, towerSectionButton,
           skillSectionButton, itemSectionButton, sortButton, sortText, selectedColor, normalColor)

    Section section = Section::Towers;
    // Never None, because SetSortType is the only writer and maps it to Rarity.
    CollectionTabType collectionTabType = CollectionTabType::Rarity;
};

} // namespace menu
