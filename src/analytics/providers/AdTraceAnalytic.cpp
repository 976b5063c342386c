/*
 * Starts the regional attribution service from a content file and settings, and passes purchases
 * on to it. Init decides whether the provider is enabled, and LogRevenue relies on that decision.
 */
#include "analytics/providers/AdTraceAnalytic.h"

#include "engine/assets/Content.h"
#include "engine/core/Strings.h"
#include "foundation/config/BuildFacts.h"
#include "platform/Platform.h"
#include "platform/analytics/Attribution.h"

namespace analytics {
namespace {

const std::string kDataPath = "design/AdTraceData";

/// The setting holds the secret's id and its four numbers, between commas.
std::array<int64_t, 5> ReadAppSecret() {
    const std::string setting = Setting("regionalAttribution.appSecret");
    const auto numbers = Split(setting, ",");
    std::array<int64_t, 5> secret{};
    // Stops at the shorter of the two: "7,11" gives 7, 11, 0, 0, 0, and numbers after the fifth
    // are ignored. A part that does not parse also becomes 0.
    for (size_t i = 0; i < std::min(secret.size(), numbers.size()); ++i)
        secret[i] = ParseInteger(numbers[i]).value_or(0);
    return secret;
}

} // namespace

void AdTraceAnalytic::Init() {
    const auto service = Device().regionalAttribution;
    // Checks that the file exists before loading it, so content without it merely turns the
    // provider off.
    const auto data = Content::Exists(kDataPath + ".json") ? Asset<AdTraceData>(kDataPath).Shared() : nullptr;
    // The flag starts as true so that the hub calls Init at all; from here on it holds the real
    // answer.
    isEnabled = service && data && data->enabled;
    if (!isEnabled) return;
    service->Start({.appToken = Setting("regionalAttribution.appToken"),
                    .environment = data->environment,
                    .appSecret = ReadAppSecret(),
                    .logLevel = data->logLevel,
                    .logHandler = Log::Info,
                    .sendInBackground = data->sendInBackground,
                    .eventBuffering = data->eventBuffering});
}

void AdTraceAnalytic::LogRevenue(const RevenueReport& revenue) {
    // Once Init has run, the flag also implies that the service was present, so the pointer is not
    // tested again.
    if (!isEnabled) return;
    Device().regionalAttribution->TrackRevenue("Revenue", revenue.price, revenue.currencyCode, revenue.orderID,
                                               {{"productId", revenue.productID}});
}

} // namespace analytics
