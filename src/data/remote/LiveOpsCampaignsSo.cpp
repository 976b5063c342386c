/*
 * Writes the delivered campaign text, unparsed, to the device's preferences under one fixed key,
 * replacing what was there.
 */
#include "data/remote/LiveOpsCampaignsSo.h"

#include "foundation/Prelude.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace data {

void LiveOpsCampaignsSo::SetData(const RemoteValue<std::string>& text) {
    Device().preferences->SetString(kPreference, text.Value());
    BetterDebug::Log("[RemoteConfig] LiveOps campaigns saved.");
}

} // namespace data
