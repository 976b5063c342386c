#include "devtools/access/ConsolePassword.h"

#include "devtools/Prelude.h"
#include "foundation/encoding/Digest.h"
#include "platform/Platform.h"
#include "platform/Settings.h"

namespace devtools::ConsolePassword {

bool IsSet() {
    return !Device().settings->Get(kSetting).empty();
}

bool Matches(std::string_view typed) {
    return Digest::ToHex(Digest::Sha256(typed)) == Device().settings->Get(kSetting);
}

} // namespace devtools::ConsolePassword
