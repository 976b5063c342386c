/*
 * Sets one store flag for each known name and clears the others, so a later call replaces an
 * earlier choice.
 */
#include "support/StoreChoice.h"

#include "engine/Application.h"
#include "monetization/stores/base/IABConfig.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"

namespace support {

using namespace monetization;

void SellThrough(const std::string& store) {
    IABConfig& config = IABConfig::Load();
    config.m_usePlatformIapSetting = store == "Sandbox" || store == "Xsolla";
    config.m_isBazaar = store == "Bazaar";
    config.m_isMyket = store == "Myket";
    config.m_isRuStore = store == "RuStore";
    // Xsolla shares its flag with Sandbox; the web shop and the country set it apart, and a later
    // call leaves both as they are.
    if (store != "Xsolla") return;
    *WebShopSettings::Load() = {true, 7, "login"};
    engine::Device().device->simCountry = "RU";
}

} // namespace support
