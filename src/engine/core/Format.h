#pragma once

#include "engine/core/Enum.h"

#include <fmt/format.h>

/// Lets `fmt::format` print an enumeration by its name.
template <engine::NamedEnum E>
struct fmt::formatter<E> : fmt::formatter<fmt::string_view> {
    auto format(E value, format_context& context) const {
        const std::string name = engine::EnumName(value);
        return formatter<string_view>::format(name, context);
    }
};
