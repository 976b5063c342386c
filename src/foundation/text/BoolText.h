#pragma once

namespace foundation {

/// A truth value as log lines and analytics events write it.
constexpr const char* BoolText(bool value) {
    return value ? "True" : "False";
}

} // namespace foundation
