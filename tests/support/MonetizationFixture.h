#pragma once

#include "sandbox/ads/AdPlayer.h"
#include "sandbox/analytics/Journal.h"
#include "sandbox/store/Till.h"
#include "support/Finger.h"
#include "support/PlayerFixture.h"

namespace monetization {

/// A new player on a device with the sandbox's stores, ad networks and analytics services.
class MonetizationFixture : public support::PlayerFixture {
protected:
    /// As in a shipped build, where the log switch is off.
    MonetizationFixture() { BetterDebug::SetCanLog(false); }

    /// The managers as the boot scene has them, with play time known and the analytics hub ready.
    void StartAnalytics();
    /// The same before play time is known and before the platform's services have started.
    void BootAnalytics();
    void StartPlayTime();
    void FinishPlatformStartUp();

    sandbox::Till& Till() { return sandbox::Find<sandbox::Till>(Device()); }
    sandbox::AdPlayer& AdPlayer() { return sandbox::Find<sandbox::AdPlayer>(Device()); }

    /// The journal's lines of that call and name.
    std::vector<Json> Journal(const std::string& call, const std::string& name);
    std::vector<std::string> ReceiversOf(const std::string& eventName);
    /// Every line of the log, of any level.
    std::string WholeLog() const;

    support::Finger finger{*this};
};

} // namespace monetization
