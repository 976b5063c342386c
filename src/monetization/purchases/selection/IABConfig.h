#pragma once

#include "foundation/Prelude.h"

namespace monetization {

/// Which store a build sells through: content/design/IABSetting.json.
struct IABConfig {
    bool usePlatformIapSetting = false;
    bool isBazaar = false;
    bool isMyket = false;
    bool isRuStore = false;
    bool isUDP = false;
    bool isAndroidZarinpal = false;
    bool isIOSZarinpal = false;

    // The payment gateway's options. Its merchant ids and its return host are settings.
    bool autoStartPurchase = true;
    std::string scheme = "return";
    std::string calbackUrl;
    bool comtoir = false;

    bool logEnabled = true;
    bool useMetrix = false;
    std::string storeName;

    FIELDS(usePlatformIapSetting, isBazaar, isMyket, isRuStore, isUDP, isAndroidZarinpal, isIOSZarinpal,
           autoStartPurchase, scheme, calbackUrl, comtoir, logEnabled, useMetrix, storeName)

    static IABConfig& Load();
    static std::string MerchantID();
    static std::string ServerMerchantID();
    static std::string Host();
    std::string CallbackUrl() const;
};

/// The web shop's account: content/design/XsollaSDKSettings.json.
struct WebShopSettings {
    bool enabled = false;
    int projectId = 0;
    std::string loginId;
    FIELDS(enabled, projectId, loginId)

    /// Null in a build without the file.
    static std::shared_ptr<WebShopSettings> Load();
};

} // namespace monetization
