#pragma once

#include "engine/core/Json.h"
#include "platform/analytics/EventParameters.h"
#include "sandbox/StandIn.h"

namespace sandbox {

/// The base of the analytics stand-ins: each call becomes one line of JSON in the data folder, with the service, the
/// call, a name and parameters. Keys and secrets are never written. While `failing`, every call throws.
class Journal : public StandIn {
public:
    static constexpr const char* kFile = "sandbox/analytics.jsonl";

    Journal(std::shared_ptr<platform::Files> files, std::string service);

    static std::vector<engine::Json> Read(const platform::Files& files);
    /// Keeps the journal from growing for ever: a long one replaces the one before it, and a new one begins.
    static void RotateIfLong(platform::Files& files);

protected:
    void Write(const std::string& call, const std::string& name = {}, const platform::EventParameters& parameters = {});

private:
    std::shared_ptr<platform::Files> files;
    std::string service;
};

} // namespace sandbox
