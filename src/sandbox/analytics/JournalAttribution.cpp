/*
 * Writes attribution calls to the journal and plays the answers a service would give. Initialize
 * stores the conversion listener and Start uses it, so the listener has to be given before Start
 * for conversion data to arrive. The regional service answers nothing and only writes.
 */
#include "sandbox/analytics/JournalAttribution.h"

#include "platform/Files.h"

namespace sandbox {

using platform::EventParameters;

// The files are copied into the base, not moved, because the next initializer still needs them. A
// missing journal means a first launch, so this object has to be built before any service sharing
// the file writes its first line.
JournalAttribution::JournalAttribution(std::shared_ptr<platform::Files> files, std::string service)
    : Journal(files, std::move(service)), isFirstLaunch(!files->Exists(kFile)) {}

void JournalAttribution::Initialize(const std::string&, const std::optional<std::string>& appId,
                                    std::optional<ConversionListener> listener) {
    conversionListener = std::move(listener);
    // A missing app id is written as an empty name.
    Write("initialize", appId.value_or(""));
}

void JournalAttribution::ObservePurchases(const PurchaseConnector& connector) {
    // Both values are cast to int64_t, so a true is written as 1.
    Write("observePurchases", connector.store,
          {{"sandbox", int64_t(connector.sandbox)}, {"storeKitVersion", int64_t(connector.storeKitVersion)}});
}

void JournalAttribution::Start(ResponseHandler responded) {
    Write("start");
    // The response is read when the step runs, so a change to startResponse made before then still
    // counts.
    Later([this, responded] { responded(startResponse); });
    // Without a listener the start request is still answered, but no conversion data follows.
    if (!conversionListener) return;
    engine::Json conversion;
    conversion.Set("af_status", "Organic");
    conversion.Set("is_first_launch", isFirstLaunch);
    // The listener gets the data as JSON text, with is_first_launch true only if the journal was
    // missing at construction.
    Later([this, conversion] { conversionListener->conversionData(conversion.Dump()); });
}

void JournalAttribution::SetCustomerUserId(const std::string& id) {
    Write("userProperty", "customerUserId", {{"value", id}});
}

void JournalAttribution::SendEvent(const std::string& name, const EventParameters& values) {
    Write("event", name, values);
}

void JournalAttribution::LogAdRevenue(const AdRevenue& revenue) {
    EventParameters all = {
        {"mediation", revenue.mediationNetwork}, {"currency", revenue.currency}, {"revenue", revenue.revenue}};
    // The caller's own parameters follow the three fixed ones.
    all.insert(all.end(), revenue.additionalParameters.begin(), revenue.additionalParameters.end());
    Write("adRevenue", revenue.monetizationNetwork, all);
}

void JournalAttribution::Log(const std::string& tag, const std::string& message) {
    Write("log", tag, {{"message", message}});
}

void JournalRegionalAttribution::Start(Configuration configuration) {
    Write("start", configuration.environment);
}

void JournalRegionalAttribution::TrackRevenue(const std::string& eventName, double revenue, const std::string& currency,
                                              const std::string& transactionId, const EventParameters& values) {
    EventParameters all = {{"revenue", revenue}, {"currency", currency}, {"transactionId", transactionId}};
    all.insert(all.end(), values.begin(), values.end());
    Write("revenue", eventName, all);
}

} // namespace sandbox
