#pragma once

#include "data/enums/GameMode.h"
#include "foundation/Observer.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

class BattleTabUI;
class ChangeModeButton;

/// The battle tab's switch between the normal campaign and its epic track.
class ChangeModeAction : public Component {
public:
    /// The battle tab's, also while it is hidden; empty outside the menu.
    static Ref<ChangeModeAction> Find();

    void InitView();
    data::GameMode GameMode() const { return gameMode.Value(); }
    /// Listeners hear of an unchanged mode too.
    void SetGameMode(data::GameMode mode) { gameMode.SetValue(mode); }
    Event<>& OnModeChanged() { return gameMode.onChange; }

private:
    void Toggle();

    Ref<BattleTabUI> battleTab;
    Ref<Button> modeButton;
    Ref<ChangeModeButton> changeModeButton;
    FIELDS(battleTab, modeButton, changeModeButton)

    Observer<data::GameMode> gameMode;
};

} // namespace menu
