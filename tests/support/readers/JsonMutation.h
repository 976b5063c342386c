#pragma once

#include "engine/core/Json.h"
#include "engine/core/Random.h"

namespace support {

/// One value of a JSON document, replaced.
struct JsonMutation {
    /// Keys and indices, as in "roadObjects/0/type". It may lead on into a text that holds JSON.
    std::string path;
    /// A JSON text; empty removes the value.
    std::string value;

    /// Draws an extreme, a neighbour or another type for any value of the document.
    static JsonMutation Draw(const engine::Json& document, engine::Rng& random);
    /// Throws if the document has no such path.
    engine::Json ApplyTo(const engine::Json& document) const;
};

} // namespace support
