#pragma once

#include <stdexcept>

namespace foundation {

/// A text is not in the form that its reader expects.
struct FormatError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A compressed stream is damaged or cut short.
struct DataError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A value is of another type than the one asked for.
struct TypeError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A table that takes each key once was given one again.
struct DuplicateKeyError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

} // namespace foundation
