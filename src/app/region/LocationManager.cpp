/*
 * Asks a web service for the country, keeps the answer in a shared state and hands it to a
 * callback. GetCountryFromIP starts LookUp detached; it waits for AskService, lets AdoptAnswer
 * check and store the answer, then calls back. A failed request or unreadable answer gives the
 * caller kUnknownCountry, while the stored country stays as it was.
 */
#include "app/region/LocationManager.h"

#include "engine/Application.h"
#include "engine/net/HttpTask.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/Platform.h"
#include "platform/Settings.h"

namespace app::LocationManager {
namespace {

constexpr const char* kHostSetting = "location.url";
// Joined directly to the host, so a host that ends in a slash would give two in a row.
constexpr const char* kLookupPath = "/json/";
constexpr float kTimeoutSeconds = 5;

struct IPApiResponse {
    std::string country;
    FIELDS(country)
};

struct State {
    std::string currentCountryCode = kUnknownCountry;
};
RunState<State> state;

Task<platform::HttpResponse> AskService() {
    const std::string host = Device().settings->Get(kHostSetting);
    // The error goes back in an ordinary response, so AdoptAnswer needs no separate case for a
    // missing setting.
    if (host.empty()) co_return {.error = "no address is set"};
    co_return co_await SendHttp({.url = host + kLookupPath, .timeoutSeconds = kTimeoutSeconds});
}

std::string ReadCountry(const std::string& body) {
    const std::string country = FromJsonText<IPApiResponse>(body).country;
    // Thrown before anything is stored; the catch in AdoptAnswer then covers an empty country too.
    if (country.empty()) throw JsonError("the answer names no country");
    return country;
}

std::string AdoptAnswer(const platform::HttpResponse& response) {
    if (!response.Succeeded()) {
        BetterDebug::LogWarning("Failed to get location: " + response.error);
        return kUnknownCountry;
    }
    try {
        SetCurrentCountryCode(ReadCountry(response.body));
    } catch (const JsonError& error) {
        BetterDebug::LogError(fmt::format("Error parsing location: {}", error.what()));
        return kUnknownCountry;
    }
    BetterDebug::Log("Current country: " + CurrentCountryCode());
    return CurrentCountryCode();
}

// Takes the callback by value, so that it lives in the coroutine across the wait, after
// GetCountryFromIP has returned.
Task<> LookUp(std::function<void(const std::string&)> onResult) {
    const std::string country = AdoptAnswer(co_await AskService());
    if (onResult) onResult(country);
}

} // namespace

void GetCountryFromIP(std::function<void(const std::string&)> onResult) {
    StartDetached(LookUp(std::move(onResult)));
}

const std::string& CurrentCountryCode() {
    return state->currentCountryCode;
}

void SetCurrentCountryCode(std::string country) {
    state->currentCountryCode = std::move(country);
}

} // namespace app::LocationManager
