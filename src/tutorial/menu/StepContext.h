#pragma once

#include "app/navigation/NavigationManager.h"

#include <optional>

namespace tutorial {

/// What the screen must show for a tutorial's step. Every popup but the required one is in the way.
struct StepContext {
    /// The tutorial moves the pager there itself.
    std::optional<int> requiredPage;
    std::optional<app::UIScreenName> requiredPopup;

    static StepContext Page(int page) { return {page, {}}; }
    static StepContext Popup(app::UIScreenName popup) { return {{}, popup}; }
    /// Any page or menu.
    static StepContext MainMenu() { return {}; }

    bool IsValid() const;
    bool IsPopupInTheWay() const;
};

} // namespace tutorial
