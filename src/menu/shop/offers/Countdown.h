#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Text;
} // namespace engine

namespace menu {

/// Writes the time left until `end` into the label once a second, and ends when there is none.
Task<> CountDown(Ref<Text> label, DateTime end);

} // namespace menu
