/*
 * Configures and starts the attribution service once, then reports its answers through
 * AnalyticManager. Initialize hands over the key, the listeners and the purchase options before it
 * calls Start. The start response ends as a success or fail event for Firebase, while conversion
 * data is parsed and, on a first launch, sent to the enabled providers. Two flags guard the
 * object: one against a second start, the other against a second start response.
 */
#include "analytics/AppsFlyerRoi360Bootstrap.h"

#include "analytics/AnalyticManager.h"
#include "engine/core/Strings.h"
#include "foundation/config/BuildFacts.h"
#include "platform/Platform.h"

namespace analytics {

REGISTER_COMPONENT(AppsFlyerRoi360Bootstrap)

namespace {

constexpr int kStatusOk = 200;
constexpr const char* kConversionTag = "onConversionDataSuccess";

void LogAppsflyerState(bool success) {
    AnalyticManager::LogFirebaseEvent(EnumName(success ? EventTypes::AppsflyerSuccess : EventTypes::AppsFlyerFail));
}

// Writes values that are not strings as JSON text, so the boolean true and the string "true"
// compare alike below. Null becomes an empty text.
std::string TextOf(const Json& value) {
    if (value.IsNull()) return "";
    return value.IsString() ? value.AsString() : value.Dump();
}

void onConversionDataSuccess(const std::string& text) {
    Log::Info("[AppsFlyer] Conversion data: " + text);
    Device().attribution->Log(kConversionTag, text);
    Json conversion;
    try {
        conversion = Json::Parse(text);
    } catch (const JsonError& error) {
        return Log::Error(fmt::format("[AppsFlyer] Failed to parse conversion data: {}", error.what()));
    }
    // On later launches the data is logged but not sent, so the install is reported by its first
    // launch. A missing field counts as not first.
    if (!EqualsIgnoreCase(Trim(TextOf(conversion["is_first_launch"])), "true")) {
        return Device().attribution->Log(kConversionTag, "Not first launch, skipping attribution event.");
    }
    AnalyticData data;
    // A fixed choice of fields. One that is absent from the answer is still sent, with an empty
    // text, so the event has the same six keys each time.
    for (const char* key : {"af_status", "media_source", "campaign", "adset", "ad", "is_first_launch"}) {
        data[key] = TextOf(conversion[key]);
    }
    AnalyticManager::LogEvent("af_conversion_data", data);
}

// The three plain callbacks forward the service's raw text under a single key; conversion data
// alone is parsed.
platform::Attribution::ConversionListener MakeConversionListener() {
    const auto forward = [](const char* eventName, const char* key) {
        return [=](const std::string& text) { AnalyticManager::LogEvent(eventName, {{key, text}}); };
    };
    return {.conversionData = onConversionDataSuccess,
            .conversionDataFailed = forward("onConversionDataFail", "error"),
            .appOpenAttribution = forward("onAppOpenAttribution", "attributionData"),
            .appOpenAttributionFailed = forward("onAppOpenAttributionFailure", "error")};
}

} // namespace

void AppsFlyerRoi360Bootstrap::OnCreated() {
    if (Instance()) Log::Warning("[AppsFlyer ROI360] Duplicate bootstrap destroyed.");
    LastingManager::OnCreated();
}

void AppsFlyerRoi360Bootstrap::Initialize() {
    const auto service = Device().attribution;
    // Does nothing for a duplicate, on a repeated call, or on a device without the service.
    if (Instance() != this || _initialized || !service) return;
    const std::string devKey = Setting("attribution.devKey");
    if (Trim(devKey).empty()) {
        Log::Error("[AppsFlyer ROI360] AppsFlyer Dev Key is missing.");
        // Leaves _initialized false, so a later call can try again.
        return LogAppsflyerState(false);
    }

    // The app id is passed on an iPhone alone. Without getConversionData no listener is given, and
    // none of the four callbacks is reported.
    service->Initialize(devKey, IsIPhone() ? std::optional(iosAppId) : std::nullopt,
                        getConversionData ? std::optional(MakeConversionListener()) : std::nullopt);
    service->SetDebug(IsDevelopmentBuild());
    service->ObservePurchases({.store = "GooglePlay",
                               .sandbox = useSandbox,
                               .storeKitVersion = int(storeKitVersion),
                               .logInAppPurchases = true,
                               .logSubscriptions = true,
                               .additionalParameters = {}});
    // Comes last, so the service already has its listeners and purchase options when it starts.
    service->Start(WhileAlive(this, std::bind_front(&AppsFlyerRoi360Bootstrap::OnAppsFlyerStartResponse, this)));
    _initialized = true;
    Log::Info(fmt::format("[AppsFlyer ROI360] Initialized. Sandbox={}, StoreKit={}", useSandbox, storeKitVersion));
}

void AppsFlyerRoi360Bootstrap::OnAppsFlyerStartResponse(const platform::Attribution::Response& response) {
    // The exchange sets the flag and tests its old value in one step. Later responses, even with
    // another status, are ignored, so one success or fail event is sent per object.
    if (std::exchange(hasStartResponse, true)) return;
    const bool success = response.statusCode == kStatusOk;
    if (success) {
        Log::Info("[AppsFlyer] SDK start request completed successfully.");
    } else {
        Log::Error(fmt::format("[AppsFlyer] SDK start request failed. Status={}, Error={}", response.statusCode,
                               response.errorDescription.empty() ? "none" : response.errorDescription));
    }
    LogAppsflyerState(success);
}

} // namespace analytics
