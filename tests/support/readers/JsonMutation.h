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
    /// Groups for the whole document, for its loose values, and for each of its records. A group sets all its numbers
    /// to `number`, and its dates to the last or the first day. It spares what selects a row, lest the row be ignored.
    static std::vector<std::vector<JsonMutation>> Sweep(const engine::Json& document, int number);
    /// Throws if the document has no such path.
    engine::Json ApplyTo(const engine::Json& document) const;
};

} // namespace support
