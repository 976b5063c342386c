#pragma once

#include "app/navigation/UIBaseScreen.h"

namespace menu {

/// The base of a page that covers the whole menu, the header and the tab bar included. It does nothing by itself: the
/// page's `Show` must call `HidePersistentNavigation`, and its `Hide` `RestorePersistentNavigation`.
class WholeScreenMenu : public app::UIMenu {
protected:
    void HidePersistentNavigation();
    /// Shows what was hidden. Calling it again does nothing.
    void RestorePersistentNavigation();
    /// Leaves for a page of the pager, such as `kBattlePage`.
    static void ReturnTo(int page);

private:
    std::vector<Ref<SceneObject>> hiddenBars;
};

} // namespace menu
