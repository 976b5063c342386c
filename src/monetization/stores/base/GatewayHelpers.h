#pragma once

#include <functional>
#include <map>
#include <string>

// Spare: what a payment gateway's adapter would build on. None of it reaches a gateway, so never take payment through
// it.
namespace monetization {

/// The parameters of a gateway request.
class JsonDict {
public:
    void Set(const std::string& key, std::string value) { _dict[key] = std::move(value); }
    /// Empty for a missing key.
    std::string GetString(const std::string& key) const;
    /// Only tells whether there is content; the entries stay as they are.
    bool Read(const std::string& content) const { return !content.empty(); }

private:
    std::map<std::string, std::string> _dict;
};

namespace WebRequestQueue {
using Callback = std::function<void(const std::string& body, const std::string& error, int status)>;

/// Answers at once with a made-up merchant, without any traffic.
void StartCall(const std::string& endpoint, const std::string& description, const JsonDict& parameters,
               const Callback& callback);
} // namespace WebRequestQueue

namespace WebViewManager {
/// Opens a web link in the device's browser, from which no result comes back. Other links are refused.
void Show(const std::string& link);
} // namespace WebViewManager

} // namespace monetization
