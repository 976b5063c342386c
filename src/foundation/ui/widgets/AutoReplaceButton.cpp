/*
 * On its first frame, replaces each button found with an AnimatedButton on the same object,
 * without copying any settings across.
 */
#include "foundation/ui/widgets/AutoReplaceButton.h"

#include "engine/ui/controls/Button.h"
#include "foundation/ui/animation/AnimatedButton.h"

namespace foundation {

REGISTER_COMPONENT(AutoReplaceButton)

void AutoReplaceButton::OnFirstFrame() {
    for (const Ref<Button>& button : Scenes::FindAll<Button>()) {
        button->DestroyComponent();
        button->Owner()->AddComponent<AnimatedButton>();
    }
}

} // namespace foundation
