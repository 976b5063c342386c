#include "app/services/URLHolder.h"

#include "app/AppUI.h"
#include "app/text/DynamicTexts.h"
#include "engine/Application.h"
#include "engine/core/Strings.h"
#include "foundation/config/BuildConfig.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"
#include "platform/SystemUi.h"

namespace app::URLHolder {
namespace {

/// Blanks become "+".
std::string FormEncode(std::string_view text) {
    std::string encoded;
    for (const unsigned char byte : text) {
        const bool isPlain = byte < 0x80 && (std::isalnum(byte) || byte == '-' || byte == '_' || byte == '.');
        if (isPlain)
            encoded += char(byte);
        else if (byte == ' ')
            encoded += '+';
        else
            encoded += fmt::format("%{:02X}", byte);
    }
    return encoded;
}

std::string BuildMailLink() {
    const std::string body = WithParam(Localize("_FEEDBACK_BODY"), AppVersion());
    return fmt::format("mailto:{}?subject={}&body={}", SupportEmail(), EscapeURL(Localize("_FEEDBACK_SUBJECT")),
                       EscapeURL(body));
}

} // namespace

std::string PlayStoreUrl() {
    return BuildConfig::Current().ActiveRateUsUrl();
}

std::string SupportEmail() {
    return BuildConfig::Current().ActiveSupportEmail();
}

std::string BuildGoftinoUrl() {
    const StoreBuildConfig store = BuildConfig::Current().GetStoreConfigOrFallback();
    const std::string page = Trim(store.supportGoftinoUrl).empty() ? DefaultGoftinoUrl : store.supportGoftinoUrl;
    return fmt::format("{}{}userName=&userId=&appVersion={}&device={}", page, Contains(page, "?") ? '&' : '?',
                       FormEncode(AppVersion() + "--" + store.StoreName()), FormEncode(Device().device->model));
}

void OnContactUsClicked() {
    const SupportContactType contact = BuildConfig::Current().GetStoreConfigOrFallback().supportContactType;
    const std::string link = contact == SupportContactType::Goftino ? BuildGoftinoUrl() : BuildMailLink();
    // Without a program for it, the player can still write by hand.
    if (!Device().system->OpenLink(link)) ShowToast(SupportEmail());
}

std::string EscapeURL(std::string_view text) {
    return ReplaceAll(FormEncode(text), "+", "%20");
}

} // namespace app::URLHolder
