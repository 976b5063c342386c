#pragma once

#include "app/NavigationManager.h"

#include <optional>

namespace tutorial {

/// Who brings the required page about: the tutorial, or the player.
enum class TutorialNavMode { Drive, Guide };

/// What the screen must show for a tutorial's step. Every popup but the required one is in the way.
struct StepContext {
    std::optional<int> requiredPage;
    std::optional<app::UIScreenName> requiredPopup;
    TutorialNavMode navMode = TutorialNavMode::Guide;

    static StepContext Page(int page, TutorialNavMode mode = TutorialNavMode::Drive) { return {page, {}, mode}; }
    static StepContext Popup(app::UIScreenName popup) { return {{}, popup}; }
    /// Any page or menu.
    static StepContext MainMenu() { return {}; }

    bool IsContextValid() const;
    bool IsPopupInTheWay() const;
};

} // namespace tutorial
