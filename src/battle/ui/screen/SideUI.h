#pragma once

#include "battle/flow/GameUIState.h"
#include "data/enums/CardTypes.h"
#include "data/enums/DeckItemTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/ui/IUIView.h"

namespace battle {

class AbilityUI;
class BaseAbility;
class BoosterUI;
class ConfirmPlacementUI;
class ItemControllerUI;

/// The controls around the board: abilities, boosters, the confirm buttons and the item controller. It has one layout
/// for each mode of the screen.
class SideUI : public SceneSingleton<SideUI>, public IUIView {
public:
    void InitView() override;
    void InitAbility(const std::vector<Ref<BaseAbility>>& abilities);
    void InitBooster(const std::vector<BoosterType>& boosters, const std::vector<Sprite>& pictures);
    void ForceHide() { SetActive(false); }
    void ForceShow() { SetActive(true); }

    Ref<AbilityUI> GetAbilityUI() const { return abilityUI; }

    void Switch_GamePlayState();
    void Switch_SelectCardState();
    void Switch_RotatablePlacementState();
    void Switch_PlacementState();
    /// The same layout as for placing; no mode uses it.
    void Switch_RotationState() { Switch_PlacementState(); }
    void Switch_PlacementSwap();
    void Switch_BoosterCardsSate();
    void Switch_SelectDeckCardByBoosterState();
    void Switch_ItemController();
    void Switch_ItemControllerWithFlag();
    void Switch_ItemControllerWithRotation();

    void HideAbilityUi();
    void ShowAbilityUi();
    void UpdateSelectedAbility(AbilityType type);
    void ActiveAbility(AbilityType type);
    void ResetAbilityButtons();

    void SetCancelButtonIntractive(bool state);
    void SetButtonIntractable(bool state);
    void SetOkButtonState(bool visible);
    void SetTutorialUIPulse(TutorialUIPulseTarget target);
    /// Shows the confirm buttons in their tutorial form, or hides them.
    void ShowConfirmButton(bool show, bool cancelIntractable);

private:
    void HidePowers();
    void HideItemButtons();
    void ShowConfirmButtons(bool rotatable);
    void ShowItemController(bool hasFlag, bool hasRotation);

    Ref<AbilityUI> abilityUI;
    Ref<ConfirmPlacementUI> confirmPlacementUI;
    Ref<BoosterUI> boosterUI;
    Ref<ItemControllerUI> itemControllerUI;
    FIELDS(abilityUI, confirmPlacementUI, boosterUI, itemControllerUI)
};

} // namespace battle
