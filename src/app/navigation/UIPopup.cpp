#include "app/navigation/UIPopup.h"

#include "engine/ui/CanvasGroup.h"

namespace app {

Ref<CanvasGroup> UIPopup::PopupCanvasGroup() {
    if (!inputGroup) inputGroup = GetComponent<CanvasGroup>();
    if (!inputGroup) inputGroup = Owner()->AddComponent<CanvasGroup>();
    return inputGroup;
}

} // namespace app
