#include "monetization/stores/base/IABConfig.h"

#include "engine/assets/Content.h"
#include "engine/core/Strings.h"
#include "foundation/config/BuildFacts.h"

namespace monetization {

IABConfig& IABConfig::Load() {
    return *Asset<IABConfig>("design/IABSetting");
}

std::string IABConfig::MerchantID() {
    return Setting("gateway.merchantId");
}

std::string IABConfig::ServerMerchantID() {
    return Setting("gateway.serverMerchantId");
}

std::string IABConfig::Host() {
    return Setting("gateway.returnHost");
}

std::string IABConfig::CallbackUrl() const {
    return _comtoir ? ReplaceAll(_calbackUrl, "com/", "ir/") : _calbackUrl;
}

std::shared_ptr<WebShopSettings> WebShopSettings::Load() {
    const std::string path = "design/XsollaSDKSettings";
    return Content::Exists(path + ".json") ? Asset<WebShopSettings>(path).Shared() : nullptr;
}

bool WebShopSettings::IsFilledIn() const {
    return projectId > 0 && !Trim(loginId).empty();
}

} // namespace monetization
