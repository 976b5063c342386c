#pragma once

#include "engine/ui/UiComponent.h"

namespace engine {

/// Keeps a rectangle that would fill the screen clear of notches and system bars.
class SafeArea : public UiComponent {
public:
    void OnEnabled() override { OnFrame(); }
    void OnFrame() override;
};

} // namespace engine
