#include "online/cloudsave/IosPlayServicesManager.h"

#include "data/CurrentSave.h"
#include "foundation/logging/BetterDebug.h"
#include "online/cloudsave/CloudVariables.h"
#include "platform/CloudValues.h"
#include "platform/Platform.h"

namespace online {
namespace {

platform::CloudValues& Cloud() {
    if (!Device().cloudValues) throw std::runtime_error("this device has no cloud store");
    return *Device().cloudValues;
}

} // namespace

bool IosPlayServicesManager::IsAuthenticated() const {
    return Device().cloudValues && Cloud().IsSignedIn();
}

void IosPlayServicesManager::SignIn() {
    BetterDebug::Log("[PlayServices] Starting the iOS sign-in.");
    try {
        EnsureCloudSetup();
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("[PlayServices] Cloud store set-up failed: {}", error.what()));
    }
    // With the sign-in over, in this call or an earlier one, no event will come to wait for.
    if (!isListening) InvokeFinishedCallback();
}

void IosPlayServicesManager::EnsureCloudSetup() {
    if (std::exchange(_cloudInitStarted, true)) return;
    const auto whileListening = [this](auto handler) {
        return WhileAlive(this, [this, handler](auto... arguments) {
            if (isListening) RunGuarded(this, [&] { (this->*handler)(arguments...); });
        });
    };
    Cloud().Initialize({whileListening(&IosPlayServicesManager::OnCloudInitializeComplete),
                        whileListening(&IosPlayServicesManager::OnCloudSignInFailed),
                        whileListening(&IosPlayServicesManager::OnCloudSignedInChanged),
                        whileListening(&IosPlayServicesManager::OnCloudLoadComplete)});
    isListening = true;
}

void IosPlayServicesManager::OnCloudInitializeComplete() {
    if (!Cloud().IsSignedIn()) return;
    BetterDebug::Log("[PlayServices] Signed in as " + Cloud().PlayerId());
    OnCloudSignedInChanged(true);
}

void IosPlayServicesManager::OnCloudSignedInChanged(bool signedIn) {
    if (!signedIn) return;
    OnSignedIn(Cloud().PlayerId());
    Cloud().Load();
}

void IosPlayServicesManager::OnCloudSignInFailed() {
    BetterDebug::LogWarning("[PlayServices] Cloud store sign-in failed; continuing without cloud services.");
    FlushPendingLoadsWithCurrentValues();
    CleanupCloudHandlers();
    InvokeFinishedCallback();
}

void IosPlayServicesManager::OnCloudLoadComplete(bool success) {
    _cloudLoadCompletedOnce = true;
    cloudLoadFailed = !success;
    if (success) {
        BetterDebug::Log("[PlayServices] Cloud load completed successfully.");
    } else {
        BetterDebug::LogWarning("[PlayServices] Cloud load failed; local data will be used.");
    }
    Run(ExamineCloudCopies());
    FlushPendingLoadsWithCurrentValues();
    CleanupCloudHandlers();
}

void IosPlayServicesManager::OnLoginTimedOut() {
    _cloudLoadCompletedOnce = true;
    FlushPendingLoadsWithCurrentValues();
    CleanupCloudHandlers();
}

void IosPlayServicesManager::FlushPendingLoadsWithCurrentValues() {
    for (const auto& [document, onLoaded] : std::exchange(_pendingLoads, {})) {
        try {
            onLoaded(ReadCloudString(document));
        } catch (const std::exception& error) {
            BetterDebug::LogError(fmt::format("Pending load callback failed: {}", error.what()));
        }
    }
}

void IosPlayServicesManager::CleanupCloudHandlers() {
    BetterDebug::Log("Cloud Cleanup Complete");
    isListening = false;
}

void IosPlayServicesManager::OnCloudProfileRead(const UserProfile& cloud, const UserAccount*) {
    BetterDebug::Log("cloudXp {} :: deviceXp {}", TotalExperience(cloud), TotalExperience(CurrentProfile()));
}

void IosPlayServicesManager::OnNoCloudProfile() {
    BetterDebug::LogWarning("[PlayServices] Cloud profile fetch returned no data.");
}

void IosPlayServicesManager::LoadString(ESaveJsonKey saveName, LoadCallback onLoaded) {
    if (!onLoaded) return BetterDebug::Log("pPlayeService Cloud OnLoaded callback failed. Nothing to load.");
    if (_cloudLoadCompletedOnce) return onLoaded(ReadCloudString(saveName));
    BetterDebug::Log("Cloud data not loaded yet — queueing load for {}", saveName);
    BetterDebug::Log("Queueing pending load for key: {}", saveName);
    _pendingLoads.emplace_back(saveName, std::move(onLoaded));
}

std::optional<std::string> IosPlayServicesManager::ReadCloudString(ESaveJsonKey document) const {
    if (!IsDefined(document)) return "";
    // The local values then say nothing of what the cloud holds.
    if (cloudLoadFailed) return std::nullopt;
    try {
        return CloudVariables::Read(Cloud(), document);
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("Load failed: {}", error.what()));
        return std::nullopt;
    }
}

void IosPlayServicesManager::SaveString(ESaveJsonKey document, std::string text, SceneType currentScene, bool forceSave,
                                        SaveCallback onFinished) {
    if (currentScene == SceneType::Preload && !forceSave) {
        BetterDebug::Log("cloud trying to save, but we are in preload");
        // What was held is now out of date.
        heldTexts.erase(document);
        return Report(onFinished, false);
    }
    if (MayWrite(document)) return WriteCloudString(document, text, std::move(onFinished));
    heldTexts[document] = std::move(text);
    Report(onFinished, false);
}

void IosPlayServicesManager::OnWritesAllowed(ESaveJsonKey document) {
    if (const auto held = heldTexts.extract(document)) WriteCloudString(document, held.mapped(), {});
}

void IosPlayServicesManager::WriteCloudString(ESaveJsonKey document, const std::string& text, SaveCallback onFinished) {
    try {
        BetterDebug::Log("Cloud Write {}", document);
        if (!CloudVariables::Write(Cloud(), document, text)) return Report(onFinished, false);
        BetterDebug::Log("{} save successful!", MyScene::GetCurrentScene());
        Cloud().Save(WhileAlive(this, [onFinished](bool saved) {
            BetterDebug::Log(saved ? "Save successful!" : "Save failed!");
            Report(onFinished, saved);
        }));
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("Save failed: {}", error.what()));
        Report(onFinished, false);
    }
}

} // namespace online
