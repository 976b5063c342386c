#pragma once

#include "app/navigation/UIPopup.h"
#include "data/design/menus/PopupResources.h"

namespace app {

class SystemMessageView;

/// Tells the player of a condition that must be acknowledged. `NavigationManager::ShowSystemMessagePopup` opens it.
class SystemMessagePopup : public UIPopup {
public:
    UIScreenName Name() const override { return UIScreenName::SystemMessagePopup; }

    void UpdateView(const PopupViewData& message, std::function<void()> onConfirm);
    Ref<SystemMessageView> GetPopup(SystemMessagePopupType type) const;

private:
    Ref<SystemMessageView> chestSlotsFullView;
    Ref<SystemMessageView> withHeaderView;
    Ref<SystemMessageView> noHeaderView;
    /// Covers the back tint, a tap on which closes any popup.
    Ref<SceneObject> tintGuard;
    FIELDS(chestSlotsFullView, withHeaderView, noHeaderView, tintGuard)
};

} // namespace app
