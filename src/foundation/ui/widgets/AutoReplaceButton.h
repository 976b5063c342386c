#pragma once

#include "foundation/Prelude.h"

namespace foundation {

/// Spare: a development aid that swaps every active button of the scene for an `AnimatedButton`, which takes no clicks.
class AutoReplaceButton : public Component {
public:
    void OnFirstFrame() override;
};

} // namespace foundation
