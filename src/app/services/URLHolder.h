#pragma once

#include "foundation/Prelude.h"

namespace app::URLHolder {

/// The store page, from the build configuration.
std::string PlayStoreUrl();
std::string SupportEmail();
/// The support chat's page, with the app's version and the device as its fields.
std::string BuildGoftinoUrl();
/// Opens the support chat or a prepared mail, whichever this store's build uses, or else shows the address.
void OnContactUsClicked();
/// Encodes a text for a link, with blanks as "%20".
std::string EscapeURL(std::string_view text);

} // namespace app::URLHolder
