#pragma once

#include <memory>

namespace foundation {

/// The base of the data that a screen is shown with. A screen that needs input defines a subclass.
struct ScreenData {
    virtual ~ScreenData() = default;
};

/// Null when a screen is shown with no data.
using ScreenDataPtr = std::shared_ptr<ScreenData>;

} // namespace foundation
