#include "app/services/ShareService.h"

#include "data/design/FindBy.h"
#include "engine/Application.h"
#include "foundation/config/BuildConfig.h"
#include "platform/Platform.h"
#include "platform/SystemUi.h"

namespace app {
namespace {

std::string StorePage(StoreType store) {
    const StoreBuildConfig* config = FindBy(BuildConfig::Current().storeConfigs, &StoreBuildConfig::storeType, store);
    return config ? config->rateUsUrl : DefaultRateUsUrl;
}

} // namespace

std::string ShareService::AndroindShareLink() const {
    return StorePage(StoreType::GooglePlay);
}

std::string ShareService::IosShareLink() const {
    return StorePage(StoreType::AppleAppStore);
}

void ShareService::NativeShare(const std::string& filePath, const std::string& subject, const std::string& text,
                               const std::string& link) {
    Device().system->Share({filePath, subject, text, link});
}

} // namespace app
