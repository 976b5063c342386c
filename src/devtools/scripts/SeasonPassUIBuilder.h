#pragma once

#include <string_view>

namespace devtools {

/// Checks, changing nothing, that the season pass's templates give their views the references they cannot do without.
namespace SeasonPassUIBuilder {

/// Logs each issue as an error.
void ValidateTemplates();
bool HasAssignedReference(std::string_view templateText, std::string_view field);

} // namespace SeasonPassUIBuilder

} // namespace devtools
