#pragma once

#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Button;
}

namespace battle {

class BoosterButton;

/// The panel that sells boosters, and its opener, which lies outside it. Both are for players past the first chapters.
class BoosterUI : public Component, public IUIView {
public:
    static bool AreBoostersUnlocked();
    /// In gems. It rises with each purchase of that booster in this battle.
    static int CalculateBoosterCost(BoosterType type);

    /// Closes the panel, by going back to the mode that it was opened from.
    static void LeaveBoosterMode();

    void InitView() override;
    void UpdateView(const std::vector<BoosterType>& boosters);
    /// Only the opener opens the panel: this leaves it closed.
    void Show() { Hide(); }
    void Hide() { SetActive(false); }
    void ShowBoosterButton();
    void HideBoosterButton();
    const std::vector<Ref<BoosterButton>>& BoosterButtons() const { return boosterButtons; }

private:
    void OnBoosterButtonClicked();
    void OnBackButtonClicked();
    void UpdateBoosterGemNumbers();

    std::vector<Ref<BoosterButton>> boosterButtons;
    Ref<Button> backButton;
    Ref<Button> boosterButton;
    Ref<SceneObject> BoosterButtonView;
    FIELDS(boosterButtons, backButton, boosterButton, BoosterButtonView)
};

} // namespace battle
