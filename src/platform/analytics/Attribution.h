/*
 * Two separate abstract interfaces for reporting events, purchases and revenue to attribution
 * services. Attribution is set up by Initialize and started by its own Start call, while
 * RegionalAttribution takes its whole set-up in Start. Outcomes come back through handlers, since
 * the calls themselves return nothing.
 */
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "platform/analytics/EventParameters.h"

namespace platform {

/// The attribution service, which learns where a player came from, with its purchase connector.
class Attribution {
public:
    struct Response {
        int statusCode = 0;
        std::string errorDescription;
    };

    using ResponseHandler = std::function<void(const Response&)>;
    using TextHandler = std::function<void(const std::string&)>;

    // Calling an empty std::function throws std::bad_function_call, so a handler that may have
    // been left unset has to be tested first.
    struct ConversionListener {
        TextHandler conversionData;
        TextHandler conversionDataFailed;
        TextHandler appOpenAttribution;
        TextHandler appOpenAttributionFailed;
    };

    struct PurchaseConnector {
        std::string store;
        bool sandbox = false;
        int storeKitVersion = 0;
        bool logInAppPurchases = false;
        bool logSubscriptions = false;
        /// Added to every purchase that the connector reports.
        EventParameters additionalParameters;
    };

    // The amount has no meaning without its currency, and neither has a useful default, so both
    // must be filled in.
    struct AdRevenue {
        std::string monetizationNetwork;
        std::string mediationNetwork;
        std::string currency;
        double revenue = 0;
        EventParameters additionalParameters;
    };

    virtual ~Attribution() = default;

    // The absent application id and listener are told by std::nullopt, which differs from an empty
    // text or a listener whose handlers are empty.
    virtual void Initialize(const std::string& devKey, const std::optional<std::string>& appId,
                            std::optional<ConversionListener> listener) = 0;
    virtual void SetDebug(bool debug) = 0;
    virtual void ObservePurchases(const PurchaseConnector& connector) = 0;
    virtual void Start(ResponseHandler responded) = 0;
    // SendEvent has no handler parameter of its own.
    virtual void SetInAppResponseHandler(ResponseHandler handler) = 0;
    virtual void SetCustomerUserId(const std::string& id) = 0;
    virtual void SendEvent(const std::string& name, const EventParameters& values) = 0;
    virtual void LogAdRevenue(const AdRevenue& revenue) = 0;
    /// Writes to the service's own log.
    virtual void Log(const std::string& tag, const std::string& message) = 0;
};

/// The attribution service of the home region.
class RegionalAttribution {
public:
    struct Configuration {
        std::string appToken;
        std::string environment;
        /// The secret's id, then its four numbers.
        std::array<std::int64_t, 5> appSecret{};
        std::string logLevel;
        std::function<void(const std::string&)> logHandler;
        bool sendInBackground = false;
        bool eventBuffering = false;
    };

    virtual ~RegionalAttribution() = default;

    // Taken by value, so a caller can move the texts and the log handler in.
    virtual void Start(Configuration configuration) = 0;
    // The name, currency and transaction id are all texts, so the compiler does not notice when
    // two of them change places.
    virtual void TrackRevenue(const std::string& eventName, double revenue, const std::string& currency,
                              const std::string& transactionId, const EventParameters& values) = 0;
};

} // namespace platform
