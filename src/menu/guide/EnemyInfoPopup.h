#pragma once

#include "app/navigation/UIPopup.h"
#include "data/enums/EnemyTypes.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

class OpponentView;
class StatInfoCard;

/// The guide's page about one enemy, with its stats at a level that the player steps through.
class EnemyInfoPopup : public app::UIPopup {
public:
    static constexpr int MinLevel = 1;
    static constexpr int MaxLevel = 24;

    app::UIScreenName Name() const override { return app::UIScreenName::EnemyInfoPopup; }
    /// The level stays the one last chosen.
    void UpdateView(EnemyType enemyType);
    void OnNextButtonClick() { StepLevel(1); }
    void OnBackButtonClick() { StepLevel(-1); }

    void OnCreated() override;

private:
    void StepLevel(int step);
    void ShowLevel();

    Ref<OpponentView> opponentView;
    std::vector<Ref<StatInfoCard>> statInfoCards;
    Ref<Button> exitButton;
    Ref<Button> nextButton;
    Ref<Button> backButton;
    Ref<Text> levelText;
    FIELDS(opponentView, statInfoCards, exitButton, nextButton, backButton, levelText)

    int _enemyLevel = MinLevel;
    EnemyType _currentEnemyType = EnemyType::None;
};

} // namespace menu
