#include "app/services/AppService.h"

#include "engine/Application.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"
#include "platform/SystemUi.h"

namespace app {
namespace {

std::string StoreLink(std::string StoreBuildConfig::* link) {
    const StoreBuildConfig* store = BuildConfig::Current().GetStoreConfig();
    return store ? store->*link : std::string();
}

void OpenIfSet(const std::string& link) {
    if (!link.empty()) Device().system->OpenLink(link);
}

} // namespace

bool AppService::HasEula() const {
    return !StoreLink(&StoreBuildConfig::eula).empty();
}

std::string AppService::GameStoreUrl() const {
    return StoreLink(&StoreBuildConfig::rateUsUrl);
}

StoreType AppService::GetStoreType() const {
    const StoreBuildConfig* store = BuildConfig::Current().GetStoreConfig();
    return store ? store->storeType : StoreType::DirectApk;
}

int AppService::BundleVersion() const {
    return BuildConfig::Current().bundleVersionCode;
}

void AppService::OpenEulaUrl() const {
    OpenIfSet(StoreLink(&StoreBuildConfig::eula));
}

void AppService::OpenPrivacyPolicyUrl() const {
    OpenIfSet(StoreLink(&StoreBuildConfig::privacyPolicy));
}

void AppService::SetAsConfirmPolicy() {
    Device().preferences->SetInt(kAcceptedPolicyKey, 1);
    Device().preferences->Flush();
}

} // namespace app
