#pragma once

#include "devtools/console/Controls.h"

namespace devtools {

/// The console's page in the main menu: tabs that share one group of inputs, and a section of other commands.
class CheatMenuPage : public Component {
public:
    void OnCreated() override;

private:
    enum class Tab { Currency, Blueprint, GreenBlueprint, Turret, Ability, Joker, Other };

    template <class Choice>
    void BindTab(Ref<Button> button, Tab target);
    void BindOtherSection();
    void SetupTab(Tab target);
    void UpdateRarityRow();
    bool AsksLevel() const { return tab == Tab::Turret || tab == Tab::Ability; }
    bool AsksRarity() const;
    void Confirm();

    Ref<Button> currencyTabButton, blueprintTabButton, greenBlueprintTabButton, turretTabButton, abilityTabButton,
        jokerTabButton, otherTabButton, confirmButton;
    Ref<SceneObject> levelSelection, mainInputGroup, otherSection;
    Ref<Dropdown> mainDropdown, rarityDropdown;
    Ref<InputField> inputNumber, inputLevel, addTimeInput, chapterIndexInput;
    Ref<Button> resetDeleteChestCountButton, resetSpeedUpChestCountButton, addTimeButton, chapterChangeButton,
        showMediationButton, clearInventoryButton, resetUnlockDeckSlotsButton, dailyMedalsButton, weeklyMedalsButton,
        checkSeasonPassButton;
    Color tabColor, openTabColor;
    FIELDS(currencyTabButton, blueprintTabButton, greenBlueprintTabButton, turretTabButton, abilityTabButton,
           jokerTabButton, otherTabButton, confirmButton, levelSelection, mainInputGroup, otherSection, mainDropdown,
           rarityDropdown, inputNumber, inputLevel, addTimeInput, chapterIndexInput, resetDeleteChestCountButton,
           resetSpeedUpChestCountButton, addTimeButton, chapterChangeButton, showMediationButton, clearInventoryButton,
           resetUnlockDeckSlotsButton, dailyMedalsButton, weeklyMedalsButton, checkSeasonPassButton, tabColor,
           openTabColor)

    Tab tab = Tab::Currency;
};

} // namespace devtools
