#pragma once

#include "battle/ui/powers/BattleCooldown.h"
#include "data/enums/CardTypes.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace data {
struct SaveChapterModel;
}

namespace battle {

class AbilityButton;
class BaseAbility;
class SpeedupLogic;
class SpeedupView;

/// The ability bar: a button for each of the deck's abilities, and the game speed. It also keeps the cooldown that
/// all boosters share, and shows it on their opener.
class AbilityUI : public Component, public IUIView {
public:
    void InitView() override;
    void UpdateView(const std::vector<Ref<BaseAbility>>& abilities);
    void Show();
    void Hide();

    void UpdateAbilityOnSelect(AbilityType type);
    /// Starts that ability's cooldown.
    void ActiveAbility(AbilityType type);
    void ResetAbilityButtons();
    const std::vector<Ref<AbilityButton>>& AbilityButtons() const { return abilityButtons; }
    /// Has the player's right to the fastest speed checked again.
    void FetchSpeedText();

    void BoosterButtonCooldownActivate();
    /// Resumes a saved booster cooldown.
    void AddCooldown(float seconds);
    /// Of the booster cooldown, in whole seconds.
    int TimeLeft() const { return TruncateToInt(boosterCooldown.SecondsLeft()); }

    /// The abilities' upgrades and all cooldowns, as an unfinished run keeps them. False without two buttons.
    bool Save(SaveChapterModel& run) const;
    void Restore(const SaveChapterModel& run);

    void OnFrame() override;

private:
    void OnGameStateChanged();
    Ref<AbilityButton> FindButton(AbilityType type) const;
    void ShowBoosterCooldown();

    std::vector<Ref<AbilityButton>> abilityButtons;
    Ref<SpeedupView> speedupView;
    OptionalRef<SceneObject> speedUpBackgroundPanel;
    Ref<Button> boosterButton;
    Ref<SceneObject> cooldownPanel;
    Ref<Image> boosterCooldownImage;
    Ref<Text> booterCooldownText;
    FIELDS(abilityButtons, speedupView, speedUpBackgroundPanel, boosterButton, cooldownPanel, boosterCooldownImage,
           booterCooldownText)

    std::shared_ptr<SpeedupLogic> _speedupLogic;
    BattleCooldown boosterCooldown;
    int shownTimeLeft = 0;
};

} // namespace battle
