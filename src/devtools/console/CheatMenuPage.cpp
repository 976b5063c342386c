#include "devtools/console/CheatMenuPage.h"

#include "devtools/console/ProfileCheats.h"
#include "devtools/scripts/SeasonPassUIBuilder.h"
#include "engine/ui/Image.h"
#include "menu/chests/slots/ChestManager.h"
#include "monetization/ads/AdManager.h"

namespace devtools {

using namespace ProfileCheats;
using menu::ChestManager;

REGISTER_COMPONENT(CheatMenuPage)

template <class Choice>
void CheatMenuPage::BindTab(Ref<Button> button, Tab target) {
    button->onClick.Subscribe(this, [this, target] {
        FillDropdown<Choice>(*mainDropdown);
        SetupTab(target);
    });
}

void CheatMenuPage::OnCreated() {
    BindTab<CurrencyType>(currencyTabButton, Tab::Currency);
    BindTab<TurretType>(blueprintTabButton, Tab::Blueprint);
    BindTab<AbilityType>(greenBlueprintTabButton, Tab::GreenBlueprint);
    BindTab<TurretType>(turretTabButton, Tab::Turret);
    BindTab<AbilityType>(abilityTabButton, Tab::Ability);
    BindTab<JokerKind>(jokerTabButton, Tab::Joker);
    otherTabButton->onClick.Subscribe(this, [this] { SetupTab(Tab::Other); });
    mainDropdown->onValueChanged.Subscribe(this, [this](int) { UpdateRarityRow(); });
    confirmButton->onClick.Subscribe(this, &CheatMenuPage::Confirm);
    BindOtherSection();

    FillDropdown<RarityType>(*rarityDropdown);
    FillDropdown<CurrencyType>(*mainDropdown);
    SetupTab(Tab::Currency);
}

void CheatMenuPage::BindOtherSection() {
    resetDeleteChestCountButton->onClick.Subscribe(this, [] {
        if (const auto chests = Scenes::Find<ChestManager>(true)) chests->ResetDailyDeleteCount();
    });
    resetSpeedUpChestCountButton->onClick.Subscribe(this, [] {
        if (const auto chests = Scenes::Find<ChestManager>(true)) chests->ResetDailySpeedUpCount();
    });
    addTimeButton->onClick.Subscribe(this, [this] { AddTime(ParseNumber(addTimeInput->GetText()).value_or(0)); });
    chapterChangeButton->onClick.Subscribe(this, [this] { SetChapter(NumberIn(*chapterIndexInput, 0)); });
    showMediationButton->onClick.Subscribe(this, [] { monetization::AdManager::Instance()->ShowMediation(); });
    clearInventoryButton->onClick.Subscribe(this, [] { ClearInventory(); });
    resetUnlockDeckSlotsButton->onClick.Subscribe(this, [] { ResetUnlockedDeckCount(); });
    dailyMedalsButton->onClick.Subscribe(this, [] { GainDailyMedal(); });
    weeklyMedalsButton->onClick.Subscribe(this, [] { GainWeeklyMedal(); });
    checkSeasonPassButton->onClick.Subscribe(this, [] { SeasonPassUIBuilder::ValidateTemplates(); });
}

void CheatMenuPage::SetupTab(Tab target) {
    tab = target;
    const std::array buttons{currencyTabButton, blueprintTabButton, greenBlueprintTabButton, turretTabButton,
                             abilityTabButton,  jokerTabButton,     otherTabButton};
    for (const Ref<Button>& button : buttons)
        button->GetImage()->SetColor(button == buttons.at(static_cast<size_t>(tab)) ? openTabColor : tabColor);
    mainInputGroup->SetActive(tab != Tab::Other);
    otherSection->SetActive(tab == Tab::Other);
    UpdateRarityRow();
}

bool CheatMenuPage::AsksRarity() const {
    if (tab != Tab::Joker) return AsksLevel();
    const auto kind = GetEnumValue<JokerKind>(*mainDropdown);
    return kind == JokerKind::TurretCard || kind == JokerKind::AbilityCard;
}

void CheatMenuPage::UpdateRarityRow() {
    levelSelection->SetActive(AsksRarity());
    inputLevel->SetActive(AsksLevel());
}

void CheatMenuPage::Confirm() {
    const int amount = NumberIn(*inputNumber, 0);
    const int level = NumberIn(*inputLevel, 1);
    const RarityType rarity = AsksRarity() ? GetEnumValue<RarityType>(*rarityDropdown) : RarityType::None;
    const Dropdown& choice = *mainDropdown;
    switch (tab) {
    case Tab::Currency:
        return AddCurrency(GetEnumValue<CurrencyType>(choice), amount);
    case Tab::Blueprint:
        return AddBlueprint(GetEnumValue<TurretType>(choice), amount);
    case Tab::GreenBlueprint:
        return AddGreenBlueprint(GetEnumValue<AbilityType>(choice), amount);
    case Tab::Turret:
        return AddTurret(GetEnumValue<TurretType>(choice), rarity, level, amount);
    case Tab::Ability:
        return AddAbility(GetEnumValue<AbilityType>(choice), rarity, level, amount);
    case Tab::Joker:
        return AddJoker(GetEnumValue<JokerKind>(choice), rarity, amount);
    case Tab::Other:
        return;
    }
}

} // namespace devtools
