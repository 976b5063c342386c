/*
 * Maps the name of a component to the function that recognizes its body's tags; a name registered
 * twice keeps its first function, and an unknown one has no tags.
 */
#include "engine/scene/BodyTags.h"

#include <map>

namespace engine {
namespace {

std::map<std::string_view, BodyTags::Test>& Tests() {
    static std::map<std::string_view, BodyTags::Test> tests;
    return tests;
}

} // namespace

bool BodyTags::Add(std::string_view component, Test isBodyTag) {
    return Tests().emplace(component, isBodyTag).second;
}

bool BodyTags::Has(std::string_view component, std::string_view tag) {
    const auto found = Tests().find(component);
    return found != Tests().end() && found->second(tag);
}

} // namespace engine
