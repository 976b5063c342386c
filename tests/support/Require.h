#pragma once

#include <stdexcept>
#include <string>

namespace support {

/// Ends a trial that has found a fault.
inline void Require(bool holds, const std::string& fault) {
    if (!holds) throw std::runtime_error(fault);
}

} // namespace support
