#pragma once

#include <string_view>

/// Lets the elements of a component's body (see `Component::ReadBody`) stand directly in the element of its object,
/// among the child objects, as a model's shapes do. `isBodyTag` picks them out by name.
#define REGISTER_BODY_TAGS(Type, isBodyTag)                                                                            \
    [[maybe_unused]] static const bool kBodyTags##Type = ::engine::BodyTags::Add(#Type, isBodyTag);

namespace engine {

class BodyTags {
public:
    using Test = bool (*)(std::string_view tag);

    static bool Add(std::string_view component, Test isBodyTag);
    static bool Has(std::string_view component, std::string_view tag);
};

} // namespace engine
