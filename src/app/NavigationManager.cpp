/*
 * Finds or builds screens by id and keeps one current menu, while `PopupStack` owns the order and
 * closing of popups. `CreateOrGetScreen` is the common entry: menus then go through `ShowMenu`,
 * which replaces the current one, and popups are handed to the stack. Both paths report through
 * `onPopupChanged`, the stack's changes being relayed by the subscription made in `OnCreated`. The
 * splash, loading, toast and blocker calls work on views placed in the scene and do not touch the
 * menu or the stack.
 */
#include "app/NavigationManager.h"

#include "app/dialogs/ErrorView.h"
#include "app/dialogs/LoadingView.h"
#include "app/dialogs/SplashView.h"
#include "app/dialogs/SystemMessagePopup.h"
#include "app/dialogs/ToastView.h"
#include "app/navigation/PopupStack.h"
#include "data/AppData.h"
#include "data/design/FindBy.h"
#include "engine/input/Screen.h"
#include "engine/scene/Prefab.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/text/BoolText.h"

namespace app {
namespace {

constexpr const char* kScreenTemplateFolder = "screens/";

// Falls back to the entry registered under `None` when the type has no text of its own; null means
// that neither exists.
const PopupViewData* FindSystemMessage(SystemMessagePopupType type) {
    const std::vector<PopupViewData>& messages = AppData::Instance()->popupResources->systemMessagePopupDatas;
    const PopupViewData* message = FindBy(messages, &PopupViewData::popupType, type);
    return message ? message : FindBy(messages, &PopupViewData::popupType, SystemMessagePopupType::None);
}

} // namespace

REGISTER_COMPONENT(NavigationManager)

void CloseTopPopup() {
    NavigationManager::Instance()->CloseTopPopup();
}

void NavigationManager::OnCreated() {
    Instance(); // So that IsExist, which never searches, is right from the start.
    // Screen sizes are in pixels with y counted from the bottom, and the canvas scale turns them
    // into layout units. With a height of 2400, a safe top at 2300 and a scale of 2, the band is
    // 50 units.
    topUnsafe = (float(Screen::Height()) - Screen::SafeArea().Max().y) / canvas->ScaleFactor();
    bottomUnsafe = Screen::SafeArea().Min().y / canvas->ScaleFactor();
    // This comes before the start menu is shown, so changes to the stack during that call are
    // relayed too.
    popups->OnChanged.Subscribe(this, [this] { onPopupChanged(); });
    SetBlockerState(false);
    if (startMenu != UIScreenName::None) ShowMenu(startMenu);
    toastView->InitView();
}

void NavigationManager::OnFirstFrame() {
    // The minus sign moves the header down: a band of 50 units puts it at y = -50.
    if (headerUI) RectTransform::Of(headerUI.As<Component>())->SetAnchoredPosition({0, -topUnsafe});
    for (const Ref<IUIView>& bar : {headerUI, bottomMenuUI}) {
        if (bar && bar.As<Component>()->IsActive()) bar->InitView();
    }
}

Ref<UIBaseScreen> NavigationManager::CreateOrGetScreen(UIScreenName name) {
    Log::Info(fmt::format("Getting Screen  ------>{}", name));
    for (const Ref<UIBaseScreen>& screen : screensInScene) {
        // A screen already placed or built is used again, so asking twice for one id gives the
        // same object.
        if (screen && screen->Name() == name) return screen;
    }

    // The template is named after the id: `ErrorViewPopup` is looked up as
    // "screens/ErrorViewPopup".
    const Prefab prefab(kScreenTemplateFolder + EnumName(name));
    const Ref<SceneObject> copy = prefab.Exists() ? prefab.InstantiateInactive(popupRoot) : nullptr;
    const Ref<UIBaseScreen> screen = copy ? copy->GetComponent<UIBaseScreen>() : nullptr;
    // The name must match because the search above goes by it; a screen with another name would
    // not be found and would be built again on every request.
    if (!screen || screen->Name() != name) {
        if (copy) copy->Destroy();
        Log::Error(fmt::format("No UI screen prefab is registered for {}.", name));
        return {};
    }
    // The copy is built under the popup root because its type is known only once its component can
    // be read; a menu moves to its own root here.
    if (screen->ScreenType() == UIScreenType::Menu) copy->SetParent(menuRoot, false);
    screensInScene.push_back(screen);
    return screen;
}

Ref<UIMenu> NavigationManager::ShowMenu(UIScreenName menuName, ScreenDataPtr data) {
    const Ref<UIMenu> menu = GetScreen<UIMenu>(menuName);
    // Leaving before `HideCurrentMenu` keeps the present menu on screen when the id is unknown or
    // is not a menu.
    if (!menu) return {};
    // Must run before `_currentMenu` is replaced, since it hides that menu and then clears the
    // field. Showing the current menu again therefore hides it first and then shows it with the
    // new data.
    HideCurrentMenu();
    _currentMenu = menu;
    menu->SetActive(true);
    menu->Show(std::move(data));
    onPopupChanged();
    return menu;
}

void NavigationManager::HideCurrentMenu() {
    const Ref<UIMenu> menu = _currentMenu;
    if (!menu) return;
    menu->Hide();
    menu->SetActive(false);
    _currentMenu = {};
}

bool NavigationManager::IsOpen(UIScreenName menuName) const {
    return _currentMenu && _currentMenu->Name() == menuName;
}

Ref<UIPopup> NavigationManager::ShowPopup(UIScreenName popupName, ScreenDataPtr data, PopupMode mode) {
    const Ref<UIPopup> popup = GetScreen<UIPopup>(popupName);
    // The stack decides from `mode` when the popup appears, so a returned popup may still be
    // waiting in the queue.
    if (popup) popups->Add(popup, std::move(data), mode);
    return popup;
}

void NavigationManager::CloseTopPopup() {
    popups->CloseTop();
}

Task<> NavigationManager::CloseTopPopupAsync() {
    const TaskHandle close = popups->CloseTop();
    // Waits for the close to end, where `CloseTopPopup` returns without waiting.
    co_await close.Join();
}

void NavigationManager::CloseAllPopups() {
    popups->CloseAll();
}

Task<> NavigationManager::CloseAllPopupsAsync() {
    const TaskHandle close = popups->CloseAll();
    co_await close.Join();
}

std::vector<Ref<UIPopup>> NavigationManager::PopupList() const {
    return popups->Popups();
}

bool NavigationManager::IsOpenAnyPopup() const {
    return !popups->IsEmpty();
}

bool NavigationManager::IsOpenPopup(UIScreenName popupName) const {
    // The list includes covered and queued popups, so true does not mean that the player can see
    // it.
    return std::ranges::any_of(PopupList(), [&](Ref<UIPopup> popup) { return popup && popup->Name() == popupName; });
}

Ref<LoadingView> NavigationManager::ShowLoading(bool show, ELoadingType type) {
    if (!loadingView) {
        Log::Warning("[NavigationManager] LoadingView is null");
        return {};
    }
    // The type is set before the overlay is activated; hiding leaves the type alone and still
    // returns the view.
    if (show) loadingView->ShowLoading(type);
    loadingView->SetActive(show);
    return loadingView;
}

bool NavigationManager::IsShowLoading() const {
    return loadingView && loadingView->IsActive();
}

Ref<SplashView> NavigationManager::ShowSplash(bool show) {
    if (!splashView) {
        BetterDebug::LogWarning("[NavigationManager] SplashView is null");
        return {};
    }
    // The splash goes the other way round from the loading overlay: its object is active before
    // `ShowSplash` runs.
    splashView->SetActive(show);
    if (show) splashView->ShowSplash();
    return splashView;
}

bool NavigationManager::IsSplashActive() const {
    return splashView && splashView->IsShown();
}

void NavigationManager::ShowToast(const std::string& message, Color color, bool playSfx) {
    toastView->UpdateView(message, color, playSfx);
}

void NavigationManager::ShowError(const std::string& message, std::function<void()> onClosed) {
    if (const auto view = ShowPopup<ErrorView>(UIScreenName::ErrorViewPopup))
        view->ShowError(message, std::move(onClosed));
}

void NavigationManager::ShowSystemMessagePopup(SystemMessagePopupType type, std::function<void()> onConfirm) {
    // The text is looked up before the popup is opened, so missing data leaves no empty popup on
    // screen.
    const PopupViewData* message = FindSystemMessage(type);
    if (!message) {
        Log::Error(fmt::format("No system message popup data is registered for {}.", type));
        return;
    }
    const auto popup = ShowPopup<SystemMessagePopup>(UIScreenName::SystemMessagePopup);
    if (popup) popup->UpdateView(*message, std::move(onConfirm));
}

void NavigationManager::SetBlockerState(bool active) {
    blockerImage->SetActive(active);
    Log::Info(fmt::format("[Blocker] Setting State to {}", BoolText(active)));
}

} // namespace app
