#pragma once

#include "foundation/Prelude.h"

namespace monetization {

/// Which store a build sells through: content/design/IABSetting.json.
struct IABConfig {
    bool m_usePlatformIapSetting = false;
    bool m_isBazaar = false;
    bool m_isMyket = false;
    bool m_isRuStore = false;
    bool m_isUDP = false;
    bool m_isAndroidZarinpal = false;
    bool m_isIOSZarinpal = false;

    // The payment gateway's options. Its merchant ids and its return host are settings.
    bool _autoStartPurchase = true;
    std::string _scheme = "return";
    std::string _calbackUrl;
    bool _comtoir = false;

    bool _logEnabled = true;
    bool _useMetrix = false;
    std::string _storeName;

    FIELDS(m_usePlatformIapSetting, m_isBazaar, m_isMyket, m_isRuStore, m_isUDP, m_isAndroidZarinpal, m_isIOSZarinpal,
           _autoStartPurchase, _scheme, _calbackUrl, _comtoir, _logEnabled, _useMetrix, _storeName)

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
    bool IsFilledIn() const;
};

} // namespace monetization
