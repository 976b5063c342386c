#pragma once

#include "bake/Synth.h"

#include <filesystem>

namespace bake {

/// Writes the sound as Ogg Vorbis. It decodes to as many samples, so that a loop keeps its length.
void WriteOgg(const std::filesystem::path& path, const Samples& sound);

} // namespace bake
