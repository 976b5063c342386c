#include "menu/shop/threetier/MiniMidiMaxiController.h"

#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/shop/ShopResources.h"
#include "menu/shop/threetier/MiniMidiMaxiMenuButtonView.h"
#include "menu/shop/threetier/MiniMidiMaxiPopupView.h"
#include "menu/shop/threetier/MiniMidiMaxiService.h"

namespace menu {

using app::NavigationManager;

REGISTER_COMPONENT(MiniMidiMaxiController)

namespace {

constexpr auto kPopup = app::UIScreenName::MiniMidiMaxiPopup;

MiniMidiMaxiConfig& Config() {
    return AppData::Instance()->shopResources->miniMidiMaxiConfig;
}

} // namespace

void MiniMidiMaxiController::OnFirstFrame() {
    Config().Changed.Subscribe(this, &MiniMidiMaxiController::HandleConfigChanged);
    ApplyConfig();
}

void MiniMidiMaxiController::ApplyConfig() {
    if (!Config().isEnabled || !IsEnabled()) {
        menuButtonView->SetVisible(false);
        return ClosePopup();
    }
    if (!service) Initialize();
    if (!service) return;
    service->Synchronize();
    RefreshViews();
}

void MiniMidiMaxiController::Initialize() {
    if (std::string error; !Config().IsValid(error)) return Disable("Mini/Midi/Maxi config is invalid: " + error);
    service = std::make_shared<MiniMidiMaxiService>(Config());
    service->Changed.Subscribe(this, &MiniMidiMaxiController::HandleStateChanged);
    menuButtonView->Initialize(this, service);
}

void MiniMidiMaxiController::PreparePopup() {
    const auto view = NavigationManager::Instance()->GetScreen<MiniMidiMaxiPopupView>(kPopup);
    if (std::string error; !view->IsValid(error)) return Disable("Mini/Midi/Maxi scene UI is invalid: " + error);
    view->Initialize(this, service, MiniMidiMaxiTextFormatter(*app::DynamicTexts::Instance()));
    popupView = view;
}

void MiniMidiMaxiController::Disable(const std::string& error) {
    Log::Error(error);
    SetEnabled(false);
    menuButtonView->SetVisible(false);
}

void MiniMidiMaxiController::HandleConfigChanged() {
    Log::Info(fmt::format("[RemoteConfig][MiniMidiMaxi] Controller received config change: isEnabled={}.",
                          Config().isEnabled ? "True" : "False"));
    ApplyConfig();
}

void MiniMidiMaxiController::HandleStateChanged() {
    RefreshViews();
    if (service->LifecycleState() == MiniMidiMaxiLifecycleState::Cooldown) ClosePopup();
}

void MiniMidiMaxiController::RefreshViews() {
    menuButtonView->SetVisible(IsEnabled() && service->IsButtonVisible());
    if (popupView) popupView->Refresh();
}

void MiniMidiMaxiController::TryShowOnMenuEntry() {
    if (!service || !IsEnabled()) return;
    service->Synchronize();
    ShowPopup();
}

void MiniMidiMaxiController::ShowPopup() {
    if (!service || !IsEnabled() || !service->ShouldAutoShow()) return;
    if (NavigationManager::Instance()->IsOpenPopup(kPopup)) return;
    if (!popupView) PreparePopup();
    if (popupView) NavigationManager::Instance()->ShowPopup(kPopup);
}

void MiniMidiMaxiController::ClosePopup() {
    if (!popupView) return;
    // A popup that lies over the offer is not the offer's to close.
    const std::vector<Ref<app::UIPopup>> popups = NavigationManager::Instance()->PopupList();
    if (!popups.empty() && popups.back()->Name() == kPopup) app::CloseTopPopup();
}

} // namespace menu
