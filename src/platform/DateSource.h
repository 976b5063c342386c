#pragma once

#include <cstdint>
#include <functional>
#include <optional>

namespace platform {

/// Tells the date when no address of a time service is set.
class DateSource {
public:
    /// Seconds since 1970 in UTC, or nothing if the source failed.
    using Callback = std::function<void(std::optional<std::int64_t>)>;

    virtual ~DateSource() = default;
    /// Answers on a later frame, if at all.
    virtual void Fetch(Callback onAnswer) = 0;
};

} // namespace platform
