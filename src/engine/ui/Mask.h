#pragma once

#include "engine/ui/UiComponent.h"

namespace engine {

/// Cuts its children to its rectangle, for drawing and for touches. With `byGraphic` they are drawn only where its own
/// graphic is opaque, which costs draw calls.
class Mask : public UiComponent {
public:
    bool IsByGraphic() const { return byGraphic; }
    bool ShowsGraphic() const { return showGraphic; }

private:
    bool byGraphic = false;
    bool showGraphic = true;
    FIELDS(byGraphic, showGraphic)
};

} // namespace engine
