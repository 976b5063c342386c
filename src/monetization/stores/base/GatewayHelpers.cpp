#include "monetization/stores/base/GatewayHelpers.h"

#include "engine/Application.h"
#include "engine/core/Strings.h"
#include "monetization/stores/base/QMLog.h"
#include "platform/Platform.h"
#include "platform/SystemUi.h"

namespace monetization {

std::string JsonDict::GetString(const std::string& key) const {
    const auto entry = dict.find(key);
    return entry != dict.end() ? entry->second : "";
}

void WebRequestQueue::StartCall(const std::string&, const std::string&, const JsonDict&, const Callback& callback) {
    constexpr int kOk = 200;
    callback("mocked_merchant_id", "", kOk);
}

void WebViewManager::Show(const std::string& link) {
    const std::string lowered = engine::ToLower(link);
    if (!lowered.starts_with("http://") && !lowered.starts_with("https://")) {
        return QMLog::LogWarning("[IAP] Refused to open a link that is not a web address.");
    }
    engine::Device().system->OpenLink(link);
}

} // namespace monetization
