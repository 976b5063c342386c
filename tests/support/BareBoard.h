#pragma once

#include "foundation/Prelude.h"

namespace support {

class Harness;

/// Builds a board from a layout map in the current scene, with no battle on it. The game must have booted.
engine::Ref<engine::SceneObject> BuildBareBoard(Harness& game, std::vector<std::string> map,
                                                const std::string& theme = "Meadow");

} // namespace support
