#include "foundation/ui/widgets/RestsAtFirst.h"

#include "engine/ui/controls/Button.h"
#include "foundation/tween/UIMotion.h"

namespace foundation {

REGISTER_COMPONENT(RestsAtFirst)

void RestsAtFirst::OnEnabled() {
    GetComponent<Button>()->Rest(UIMotion::kUnaskedTouchDelay);
}

} // namespace foundation
