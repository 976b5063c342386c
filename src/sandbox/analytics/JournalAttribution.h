/*
 * Declares two attribution services backed by the journal. The first also answers back: its
 * constructor decides whether this is a first launch, Initialize takes the listener, and Start
 * replies to both the caller and that listener. The second only records.
 */
#pragma once

#include "platform/analytics/Attribution.h"
#include "sandbox/analytics/Journal.h"

namespace sandbox {

/// An attribution service to which every player is organic, and new on the first launch in a data folder.
class JournalAttribution : public platform::Attribution, public Journal {
public:
    /// What the start request is answered with.
    Response startResponse = {200, ""};

    JournalAttribution(std::shared_ptr<platform::Files> files, std::string service);

    // Each call replaces the listener, and passing none removes the earlier one.
    void Initialize(const std::string& devKey, const std::optional<std::string>& appId,
                    std::optional<ConversionListener> listener) override;
    void SetDebug(bool) override {}
    void ObservePurchases(const PurchaseConnector& connector) override;
    void Start(ResponseHandler responded) override;
    void SetInAppResponseHandler(ResponseHandler) override {}
    void SetCustomerUserId(const std::string& id) override;
    void SendEvent(const std::string& name, const platform::EventParameters& values) override;
    void LogAdRevenue(const AdRevenue& revenue) override;
    void Log(const std::string& tag, const std::string& message) override;

private:
    // Empty until Initialize supplies one; Start then sends no conversion data.
    std::optional<ConversionListener> conversionListener;
    // Fixed by the constructor, so it stays true for this object's whole life even after the
    // journal exists.
    bool isFirstLaunch;
};

// Keeps no state; of its configuration only the environment is written.
class JournalRegionalAttribution : public platform::RegionalAttribution, public Journal {
public:
    using Journal::Journal;

    void Start(Configuration configuration) override;
    void TrackRevenue(const std::string& eventName, double revenue, const std::string& currency,
                      const std::string& transactionId, const platform::EventParameters& values) override;
};

} // namespace sandbox
