/*
 * Turns the source text of an enumeration's list into pairs of name and number, and answers
 * lookups by scanning them in declaration order, so the first declared member wins where two share
 * a number.
 */
#include "engine/core/Enum.h"

#include "engine/core/Strings.h"

#include <algorithm>

namespace engine {

EnumTable::EnumTable(std::string_view typeName, std::string_view declaration) : typeName(typeName) {
    int64_t next = 0;
    for (const std::string_view entry : Split(declaration, ",")) {
        const auto sides = Split(entry, "=");
        // A given number restarts the count and later entries go on from it: "Common = 1, Rare,
        // Epic = 5" gives 1, 2 and 5.
        if (sides.size() > 1) next = ParseInteger(sides[1]).value();
        members.push_back({sides[0], int32_t(next++)});
    }
}

bool EnumTable::Has(int32_t value) const {
    return std::ranges::find(members, value, &Member::value) != members.end();
}

std::string EnumTable::NameOf(int32_t value) const {
    const auto member = std::ranges::find(members, value, &Member::value);
    return member == members.end() ? std::to_string(value) : std::string(member->name);
}

std::optional<int32_t> EnumTable::Parse(std::string_view name, bool ignoreCase) const {
    for (const Member& member : members) {
        if (ignoreCase ? EqualsIgnoreCase(member.name, name) : member.name == name) return member.value;
    }
    return std::nullopt;
}

} // namespace engine
