#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Keeps its object turned as the main camera is, so that flat things on it face the viewer.
class Billboard : public Component {
public:
    void OnLateFrame() override;
};

} // namespace engine
