#pragma once

#include "foundation/Prelude.h"

/// Times as the chest slots and their panel show them.
namespace menu::ChestTexts {

std::string Hours(int hours);
std::string Remaining(TimeSpan remaining);

} // namespace menu::ChestTexts
