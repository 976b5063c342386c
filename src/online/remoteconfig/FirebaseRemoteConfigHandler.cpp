#include "online/remoteconfig/FirebaseRemoteConfigHandler.h"

#include "engine/core/Strings.h"
#include "foundation/scene/MyScene.h"
#include "foundation/time/TrustedClock.h"
#include "online/AnswerOf.h"
#include "platform/Platform.h"
#include "platform/RemoteValues.h"

namespace online {
namespace {

using platform::FetchStatus;
using platform::RemoteValues;
using Operation = std::function<void(RemoteValues&, RemoteValues::Done)>;

constexpr int kCacheSeconds = 10 * 60;

/// Empty on success.
Task<std::string> ErrorOf(std::string name, Operation operation) {
    constexpr int kLimit = FirebaseRemoteConfigHandler::OperationTimeout;
    const auto service = Device().remoteValues;
    if (!service) co_return "this device has no remote configuration";
    try {
        const auto ask = [&](auto done) { operation(*service, done); };
        const auto error = co_await WithTimeout(AnswerOf<std::string>(ask), kLimit);
        co_return error.value_or(fmt::format("{} did not complete within {} seconds.", name, kLimit));
    } catch (const std::exception& error) {
        co_return error.what();
    }
}

Task<bool> Succeeds(std::string name, Operation operation) {
    const std::string error = co_await ErrorOf(name, std::move(operation));
    if (!error.empty()) Log::Error(fmt::format("[RemoteConfig] {} failed: {}", name, error));
    co_return error.empty();
}

std::string_view NameOf(FetchStatus status) {
    if (status == FetchStatus::Success) return "Success";
    return status == FetchStatus::Failure ? "Failure" : "Pending";
}

bool ReportFetch(const platform::FetchInfo& fetch) {
    // A whole second, with its seven fraction digits written out.
    const std::string time =
        ReplaceAll(DateTime::FromUnixSeconds(double(fetch.fetchTime)).ToString(), "Z", ".0000000Z");
    Log::Info(fmt::format("[RemoteConfig] Fetch completed. LastFetchStatus={}, FailureReason={}, FetchTime={}",
                          NameOf(fetch.status), fetch.failureReason, time));
    if (fetch.status == FetchStatus::Success) return true;
    Log::Warning(fmt::format("[RemoteConfig] Fetch did not succeed ({}, {}). Dispatching current/default values.",
                             NameOf(fetch.status), fetch.failureReason));
    return false;
}

bool HasFetched() {
    const auto& service = Device().remoteValues;
    return service && service->LastFetch().status == FetchStatus::Success;
}

} // namespace

Task<> FirebaseRemoteConfigHandler::OnInitDoneAsync() {
    const auto setDefaults = [this](RemoteValues& service, auto done) { service.SetDefaults(_defaults, done); };
    if (!co_await Succeeds("SetDefaultsAsync", setDefaults)) {
        co_return CompleteInitialization("Defaults setup failed; dispatching current values.");
    }
    co_await FetchRemoteConfigAsync();
    if (!HasFetched()) StartDetached(FetchLate());
}

Task<> FirebaseRemoteConfigHandler::FetchLate() {
    co_await Until(
        [] { return TrustedClock::IsOnline().Value() && MyScene::GetCurrentScene() == SceneType::MainMenu; });
    co_await FetchAndActivate();
    if (HasFetched()) OnFetchedLate();
}

Task<> FirebaseRemoteConfigHandler::FetchRemoteConfigAsync() {
    CompleteInitialization(co_await FetchAndActivate());
}

Task<std::string> FirebaseRemoteConfigHandler::FetchAndActivate() {
    if (!co_await Succeeds("FetchAsync",
                           [](RemoteValues& service, auto done) { service.Fetch(kCacheSeconds, done); })) {
        co_return "Fetch failed; dispatching current/default values.";
    }
    if (!ReportFetch(Device().remoteValues->LastFetch())) co_return "";
    if (!co_await Succeeds("ActivateAsync", [](RemoteValues& service, auto done) { service.Activate(done); })) {
        co_return "Activation failed; dispatching current/default values.";
    }
    co_return "Values activated; dispatching local data refresh.";
}

void FirebaseRemoteConfigHandler::CompleteInitialization(std::string_view message) {
    isReady = true;
    OnActivated();
    if (!message.empty()) Log::Info(fmt::format("[RemoteConfig] {}", message));
    OnReadyToGetData();
}

void FirebaseRemoteConfigHandler::RegisterDefaults(const std::map<std::string, std::string>& values) {
    for (const auto& [key, value] : values)
        _defaults[key] = value;
}

std::string FirebaseRemoteConfigHandler::GetJsonData(const std::string& key) const {
    const auto& service = Device().remoteValues;
    return service ? service->Value(key) : std::string();
}

bool FirebaseRemoteConfigHandler::GetBoolData(const std::string& key) const {
    const std::string text = GetJsonData(key);
    return EqualsIgnoreCase(Trim(text), "true") || Trim(text) == "1";
}

double FirebaseRemoteConfigHandler::GetDoubleData(const std::string& key) const {
    return ParseNumber(GetJsonData(key)).value_or(0);
}

} // namespace online
