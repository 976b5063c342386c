/*
 * Gives an enumeration a run-time table of its names, so that generic code can turn values into
 * text and back. The macro declares the enumeration and a `TableOf` overload beside it, which
 * builds the table on its first call and shares it from then on. The templates below pass a value
 * to `TableOf` only to pick that overload, then leave the work to the table.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Declares an enumeration, at namespace scope, together with its names: `ENUM(Rank, Common = 1, Rare, Epic = 5)`.
/// Values are plain whole numbers.
#define ENUM(Name, ...)                                                                                                \
    enum class Name : int32_t { __VA_ARGS__ };                                                                         \
    inline const ::engine::EnumTable& TableOf(Name) {                                                                  \
        static const ::engine::EnumTable table(#Name, #__VA_ARGS__);                                                   \
        return table;                                                                                                  \
    }

namespace engine {

/// The names and numbers of one enumeration, in declaration order.
class EnumTable {
public:
    struct Member {
        // A view into the declaration text, which must outlive the table; the macro passes string
        // literals, which last as long as the program.
        std::string_view name;
        int32_t value;
    };

    EnumTable(std::string_view typeName, std::string_view declaration);
    std::string_view TypeName() const { return typeName; }
    const std::vector<Member>& Members() const { return members; }
    bool Has(int32_t value) const;
    /// The number in decimal when it has no name.
    std::string NameOf(int32_t value) const;
    std::optional<int32_t> Parse(std::string_view name, bool ignoreCase) const;

private:
    std::string_view typeName;
    std::vector<Member> members;
};

// Holds where argument-dependent lookup finds a `TableOf` in the enumeration's own namespace,
// hence the macro's place at namespace scope.
template <class E>
concept NamedEnum = requires(E value) { TableOf(value); };

template <NamedEnum E>
std::string EnumName(E value) {
    return TableOf(value).NameOf(int32_t(value));
}

template <NamedEnum E>
bool IsDefined(E value) {
    return TableOf(value).Has(int32_t(value));
}

template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view name, bool ignoreCase = false) {
    const auto value = TableOf(E{}).Parse(name, ignoreCase);
    return value ? std::optional<E>(E(*value)) : std::nullopt;
}

// Members that share a number each give an entry, so the result can hold equal values.
template <NamedEnum E>
std::vector<E> EnumValues() {
    std::vector<E> values;
    for (const auto& member : TableOf(E{}).Members())
        values.push_back(E(member.value));
    return values;
}

} // namespace engine
