#pragma once

#include "engine/text/Markup.h"

namespace engine {

/// Gives numbers one look, however a screen has put them: "X 1200" becomes "x1,200", "26 %" "26%", "1.4k" "1.4K", and
/// "05h" "5 h". Times and versions, such as "05:30" and "1.0.2", stay.
StyledText WithTidyNumbers(const StyledText& source, char16_t groupSeparator, bool blankBeforeColon = false);

} // namespace engine
