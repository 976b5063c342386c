#pragma once

#include "foundation/Prelude.h"

/// How the backend's addresses are put together.
namespace foundation::BackendUrl {

/// A web address stays as it is; any other path, less one leading slash, follows the base.
std::string Resolve(std::string_view baseUrl, std::string_view path);
/// Appends the members of an object as a query; a list gives a pair for each element. Throws for a null value.
std::string BuildQuery(std::string url, const Json& parameters);
/// Whether both are web addresses with the same scheme, host and port.
bool HaveSameOrigin(std::string_view a, std::string_view b);

} // namespace foundation::BackendUrl
