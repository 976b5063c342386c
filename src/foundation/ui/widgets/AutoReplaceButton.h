#pragma once

#include "foundation/Prelude.h"

namespace foundation {

/// A development aid: swaps every active button of the scene for an `AnimatedButton`, which takes no clicks.
class AutoReplaceButton : public Component {
public:
    void OnFirstFrame() override;
};

} // namespace foundation
