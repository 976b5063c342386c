#include "online/cloudsave/RecoveryProfilePopup.h"

#include "analytics/AnalyticManager.h"
#include "app/AppUI.h"
#include "app/dialogs/ConfirmationPanel.h"
#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "data/progression/PlayTimeTrackerManager.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/tween/UIMotion.h"
#include "foundation/ui/widgets/LoadingButton.h"
#include "online/AnswerOf.h"
#include "online/cloudsave/CloudProfile.h"
#include "online/cloudsave/CloudSaveService.h"

namespace online {
REGISTER_COMPONENT(RecoveryProfilePopup)

namespace {

using analytics::AnalyticManager;
using analytics::EventTypes;

constexpr double kCloudSaveWaitSeconds = 5;

Service<IPlayProfile> PlayProfile() {
    return AppServiceLocator::Get<IPlayProfile>();
}

void CancelPendingLogin() {
    if (const auto cloud = PlayProfile()) cloud->CancelPendingLoginCallback();
}

void TellCloudSave(RestoreType choice) {
    if (const auto cloud = PlayProfile()) cloud->OnProfileChosen(choice);
}

Task<> SaveProfileChoiceToPlayServices(std::string profileJson) {
    const auto cloud = PlayProfile();
    if (!cloud || !cloud->IsAuthenticated()) co_return;
    const auto save = [&](auto answer) {
        cloud->SaveString(ESaveJsonKey::UserProfile, profileJson, MyScene::GetCurrentScene(), true, answer);
    };
    if (!co_await WithTimeout(AnswerOf<bool>(save), kCloudSaveWaitSeconds)) {
        BetterDebug::LogWarning("Timed out saving selected recovery profile to Play Services before reload.");
    }
}

} // namespace

void RecoveryProfilePopup::OnCreated() {
    buttonDevice->GetButton()->onClick.Subscribe(this, &RecoveryProfilePopup::ChooseDevice);
    buttonCloud->GetButton()->onClick.Subscribe(this, &RecoveryProfilePopup::ChooseCloud);
}

void RecoveryProfilePopup::Init(std::shared_ptr<UserProfile> deviceProfile, std::shared_ptr<UserProfile> cloudProfile,
                                std::shared_ptr<UserAccount> accountOfDevice,
                                std::shared_ptr<UserAccount> accountOfCloud) {
    AnalyticManager::LogEvent(EventTypes::PopupShown, {{"PopupName", "recoveryProfilePopup"}});
    _deviceData = std::move(deviceProfile);
    _cloudData = std::move(cloudProfile);
    _cloudAccount = std::move(accountOfCloud);
    if (!accountOfDevice) accountOfDevice = Hub().userAccount;
    const UserAccount& accountToCome = _cloudAccount ? *_cloudAccount : *accountOfDevice;
    deviceSummary = ProfileSummary::Of(*_deviceData, accountToCome);
    cloudSummary = ProfileSummary::Of(*_cloudData, accountToCome);
    onTheDevice->Initialize(deviceSummary);
    onTheCloud->Initialize(cloudSummary);
    warning->SetActive(!IsDevicesAnothers());
    warningOfAnothers->SetActive(IsDevicesAnothers());
    // The player may be busy in the menu, and a stray tap would cost him a save.
    Start(SwallowTouches(UIMotion::kUnaskedReadDelay));
}

Task<> RecoveryProfilePopup::SwallowTouches(float seconds) {
    touchShield->SetActive(true);
    co_await Seconds(seconds, Clock::Seen);
    touchShield->SetActive(false);
}

void RecoveryProfilePopup::AskOrChoose(RestoreType choice) {
    if (!GivesUpTheBetter(choice)) return void(Start(Choose(choice)));
    confirmation->Ask({.message = "_MSG_GIVE_UP_BETTER_SAVE"},
                      {.onConfirm = [this, choice] { Start(Choose(choice)); }});
    Start(SwallowTouches(UIMotion::kUnaskedTouchDelay)); // The finger may still be on the button that asked again.
}

bool RecoveryProfilePopup::GivesUpTheBetter(RestoreType choice) const {
    const int64_t device = CloudSaveService::TotalExperience(*_deviceData);
    const int64_t cloud = CloudSaveService::TotalExperience(*_cloudData);
    if (choice == RestoreType::Device) return device < cloud;
    return cloud < device && !IsDevicesAnothers();
}

bool RecoveryProfilePopup::IsDevicesAnothers() const {
    const UserAccount& account = _cloudAccount ? *_cloudAccount : CurrentAccount();
    return CloudProfile::IsAnothers(account.gameCenterId.value_or(""));
}

Task<> RecoveryProfilePopup::Choose(RestoreType choice) {
    CancelPendingLogin();
    SetButtonsInteractable(false);
    if (const auto playTime = PlayTimeTrackerManager::Instance()) playTime->PrepareForProfileRecovery();
    try {
        co_await (choice == RestoreType::Cloud ? KeepCloud() : KeepDevice());
    } catch (const std::exception& error) {
        LogFailure(this, error);
        Hub().userProfile = _deviceData;
        SetButtonsInteractable(true);
        app::ShowToast(Localize("_SYSTEM_ERROR_MESSAGE"), Color::Red());
        co_return;
    }
    LogRestore(choice);
    RestartGame();
}

Task<> RecoveryProfilePopup::KeepCloud() {
    CloudSaveService::PrepareForCloudProfile(*_cloudData, _cloudAccount.get());
    Hub().userProfile = _cloudData;
    co_await Hub().LoadFileFromCloud(_cloudData, nullptr);
    TellCloudSave(RestoreType::Cloud);
}

Task<> RecoveryProfilePopup::KeepDevice() {
    Hub().userProfile = _deviceData;
    if (!Hub().WriteProfileNow()) throw std::runtime_error("Cannot write the chosen profile.");
    Hub().SaveAccount();
    TellCloudSave(RestoreType::Device);
    co_await SaveProfileChoiceToPlayServices(ToJson(*_deviceData).Dump());
}

void RecoveryProfilePopup::RestartGame() {
    SetActive(false);
    CancelPendingLogin();
    OnRestart();
}

void RecoveryProfilePopup::SetButtonsInteractable(bool interactable) {
    for (const Ref<LoadingButton>& button : {buttonDevice, buttonCloud}) {
        interactable ? button->HideLoading() : button->ShowLoading();
    }
}

void RecoveryProfilePopup::LogRestore(RestoreType choice) const {
    AnalyticManager::LogEvent(EventTypes::RestoreProfile,
                              {{"RestoreType", EnumName(choice)},
                               {"DeviceLastChapter", std::to_string(deviceSummary.chapter)},
                               {"DeviceLastEpicChapter", std::to_string(deviceSummary.epicChapter)},
                               {"DeviceGem", std::to_string(deviceSummary.gems)},
                               {"DeviceCoin", std::to_string(deviceSummary.coins)},
                               {"CloudLastChapter", std::to_string(cloudSummary.chapter)},
                               {"CloudLastEpicChapter", std::to_string(cloudSummary.epicChapter)},
                               {"CloudGem", std::to_string(cloudSummary.gems)},
                               {"CloudCoin", std::to_string(cloudSummary.coins)}});
}

} // namespace online
