#pragma once

#include "foundation/Prelude.h"

namespace foundation {

/// For a button that comes up under the finger, such as a backdrop that closes what it came with: the second tap of the
/// double tap that brought it must not press it.
class RestsAtFirst : public Component {
public:
    void OnEnabled() override;
};

} // namespace foundation
