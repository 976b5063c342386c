#pragma once

#include "app/navigation/UIScreenName.h"
#include "foundation/ui/ScreenData.h"

namespace app {

/// A screen that the navigation can show. It sits on the root of content/templates/screens/<Name>.xml, is built on
/// first use and is then reused for the rest of the scene.
class UIBaseScreen : public Component {
public:
    virtual UIScreenType ScreenType() const { return UIScreenType::None; }
    virtual UIScreenName Name() const { return UIScreenName::None; }
    /// Called each time the screen appears, with its object already active.
    virtual void Show(ScreenDataPtr /*data*/) {}
    /// Called when the screen has been closed or replaced.
    virtual void Hide() {}
};

/// A full screen, of which one at a time is current.
class UIMenu : public UIBaseScreen {
public:
    UIScreenType ScreenType() const override { return UIScreenType::Menu; }
};

} // namespace app
