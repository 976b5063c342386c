#pragma once

#include "devtools/Prelude.h"
#include "engine/core/Strings.h"
#include "engine/input/Input.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"

#include <algorithm>

// Filling and reading the controls of the testers' panels.

namespace devtools {

/// Lists every member but the first, which is `None`.
template <NamedEnum E>
void FillDropdown(Dropdown& dropdown) {
    std::vector<std::string> names;
    for (const E value : EnumValues<E>()) {
        if (value != E::None) names.push_back(EnumName(value));
    }
    dropdown.SetOptions(std::move(names));
}

template <NamedEnum E>
E GetEnumValue(const Dropdown& dropdown) {
    return ParseEnum<E>(dropdown.SelectedText(), /*ignoreCase=*/true).value_or(E::None);
}

/// Nothing for a text that is no whole number of 32 bits.
inline std::optional<int> ParseInt(std::string_view text) {
    const std::optional<int64_t> number = ParseInteger(text);
    if (!number || !std::in_range<int>(*number)) return std::nullopt;
    return static_cast<int>(*number);
}

/// In this frame, in either case.
inline bool WasTyped(std::string_view letter) {
    return std::ranges::any_of(Input::Typing(),
                               [letter](const auto& event) { return EqualsIgnoreCase(event.text, letter); });
}

inline int NumberIn(const InputField& field, int fallback) {
    return ParseInt(field.GetText()).value_or(fallback);
}

} // namespace devtools
