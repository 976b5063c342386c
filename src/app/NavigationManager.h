#pragma once

#include "app/dialogs/ELoadingType.h"
#include "app/navigation/UIPopup.h"
#include "data/design/menus/PopupResources.h"
#include "foundation/scene/SceneSingleton.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Canvas;
} // namespace engine

namespace app {

class LoadingView;
class PopupStack;
class SplashView;
class ToastView;

/// Opens and closes the screens of a scene by id: one current menu and a list of popups. It also forwards to the
/// splash, the loading overlay and the toast.
class NavigationManager : public SceneSingleton<NavigationManager> {
public:
    /// After a menu is shown, a popup is added, the top one is closed, or all are.
    Event<> onPopupChanged;

    void OnCreated() override;
    void OnFirstFrame() override;

    /// Empty, and nothing changes, when there is no menu of that id.
    Ref<UIMenu> ShowMenu(UIScreenName menuName, ScreenDataPtr data = {});
    void HideCurrentMenu();
    Ref<UIMenu> CurrentMenu() const { return _currentMenu; }
    bool IsOpen(UIScreenName menuName) const;

    /// Empty, and nothing changes, when there is no popup of that id.
    Ref<UIPopup> ShowPopup(UIScreenName popupName, ScreenDataPtr data = {}, PopupMode mode = PopupMode::ForceShow);
    template <class T>
    Ref<T> ShowPopup(UIScreenName popupName, ScreenDataPtr data = {}, PopupMode mode = PopupMode::ForceShow) {
        return ShowPopup(popupName, std::move(data), mode).template As<T>();
    }
    /// Finds or builds the screen without showing it.
    template <class T>
    Ref<T> GetScreen(UIScreenName name) {
        return CreateOrGetScreen(name).template As<T>();
    }

    /// A close that is asked for while another runs is dropped.
    void CloseTopPopup();
    Task<> CloseTopPopupAsync();
    void CloseAllPopups();
    Task<> CloseAllPopupsAsync();

    /// Open, covered and queued popups, bottom first.
    std::vector<Ref<UIPopup>> PopupList() const;
    bool IsOpenAnyPopup() const;
    bool IsOpenPopup(UIScreenName popupName) const;

    Ref<LoadingView> ShowLoading(bool show, ELoadingType type = ELoadingType::Normal);
    bool IsShowLoading() const;
    Ref<SplashView> ShowSplash(bool show);
    bool IsSplashActive() const;
    /// The message is shown as it is, not looked up.
    void ShowToast(const std::string& message, Color color = Color::White(), bool playSfx = true);
    /// `message` is a text key or a plain text; `onClosed` runs however the popup is closed.
    void ShowError(const std::string& message, std::function<void()> onClosed = {});
    void ShowSystemMessagePopup(SystemMessagePopupType type, std::function<void()> onConfirm = {});
    /// While on, nothing on the screen takes a touch.
    void SetBlockerState(bool active);

    /// The height of the band at the top of the screen that a notch may cover, in layout units.
    float TopUnsafe() const { return topUnsafe; }
    /// The same at the bottom, for the phone's own bar.
    float BottomUnsafe() const { return bottomUnsafe; }

    /// Both are empty outside the main menu.
    Ref<IUIView> HeaderUI() const { return headerUI; }
    Ref<IUIView> BottomMenuUI() const { return bottomMenuUI; }

private:
    Ref<UIBaseScreen> CreateOrGetScreen(UIScreenName name);

    Ref<SceneObject> menuRoot;
    Ref<SceneObject> popupRoot;
    Ref<PopupStack> popups;
    UIScreenName startMenu = UIScreenName::None;
    /// Screens placed in the scene; those built from templates join them.
    std::vector<Ref<UIBaseScreen>> screensInScene;
    OptionalRef<SplashView> splashView;
    OptionalRef<LoadingView> loadingView;
    Ref<ToastView> toastView;
    OptionalRef<IUIView> headerUI;
    OptionalRef<IUIView> bottomMenuUI;
    Ref<Canvas> canvas;
    Ref<SceneObject> blockerImage;
    FIELDS(menuRoot, popupRoot, popups, startMenu, screensInScene, splashView, loadingView, toastView, headerUI,
           bottomMenuUI, canvas, blockerImage)

    Ref<UIMenu> _currentMenu;
    float topUnsafe = 0;
    float bottomUnsafe = 0;
};

/// Closes the top popup of the scene's navigation; made to be bound to a button.
void CloseTopPopup();

} // namespace app
