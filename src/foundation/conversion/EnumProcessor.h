#pragma once

#include "engine/core/Enum.h"

#include <algorithm>

namespace foundation::EnumProcessor {

/// Spare: calls back for every member, ascending by value.
template <engine::NamedEnum T, class Callback>
void ProcessEachEnumValue(Callback callback) {
    std::vector<T> members = engine::EnumValues<T>();
    std::ranges::sort(members);
    for (const T member : members)
        callback(member);
}

} // namespace foundation::EnumProcessor
