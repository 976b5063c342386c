/*
 * Decides whether a link may go to another app, by matching its start against a fixed list of
 * schemes.
 */
#include "platform/SystemUi.h"

#include "platform/common/AsciiCase.h"

#include <algorithm>
#include <array>

namespace platform {

bool IsOpenableLink(const std::string& url) {
    static constexpr std::array kSchemes = {"http://",   "https://", "mailto:",      "market://",
                                            "bazaar://", "myket://", "itms-apps://", "rustore://"};
    // Control characters are refused anywhere in the text. As unsigned char, bytes above 127 do
    // not count as below a space.
    if (std::ranges::any_of(url, [](unsigned char c) { return c < ' '; })) return false;
    const std::string lower = AsciiLower(url);
    return std::ranges::any_of(kSchemes, [&](const char* scheme) { return lower.starts_with(scheme); });
}

} // namespace platform
