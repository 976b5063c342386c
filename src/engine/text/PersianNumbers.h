#pragma once

#include "engine/text/Markup.h"

namespace engine {

/// Writes all numbers of a text as Persian does: its digits and separators, the percent sign on their left, and words
/// for thousands and millions. A number stays in one piece with its sign or currency, which the words around it would
/// otherwise pull apart.
StyledText WithPersianNumbers(const StyledText& source);

/// Whether the character is drawn as part of a Persian number.
bool IsPersianNumeral(char32_t character);

} // namespace engine
