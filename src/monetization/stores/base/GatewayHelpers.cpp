#include "monetization/stores/base/GatewayHelpers.h"

#include "engine/Application.h"
#include "monetization/stores/base/QMLog.h"
#include "platform/Http.h"
#include "platform/Platform.h"
#include "platform/SystemUi.h"

namespace monetization {

std::string JsonDict::GetString(const std::string& key) const {
    const auto entry = _dict.find(key);
    return entry != _dict.end() ? entry->second : "";
}

void WebRequestQueue::StartCall(const std::string&, const std::string&, const JsonDict&, const Callback& callback) {
    constexpr int kOk = 200;
    callback("mocked_merchant_id", "", kOk);
}

void WebViewManager::Show(const std::string& link) {
    if (!platform::IsWebUrl(link)) {
        return QMLog::LogWarning("[IAP] Refused to open a link that is not a web address.");
    }
    engine::Device().system->OpenLink(link);
}

} // namespace monetization
