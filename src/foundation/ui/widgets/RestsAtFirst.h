#pragma once

#include "foundation/Prelude.h"

namespace foundation {

/// For a button that fills the screen and closes what it came with: the second tap of the double tap that opened it
/// must not close it again.
class RestsAtFirst : public Component {
public:
    void OnEnabled() override;
};

} // namespace foundation
