#include "app/navigation/UIPopup.h"

#include "engine/ui/CanvasGroup.h"

namespace app {

Ref<CanvasGroup> UIPopup::PopupCanvasGroup() {
    if (!_popupCanvasGroupGroup) _popupCanvasGroupGroup = GetComponent<CanvasGroup>();
    if (!_popupCanvasGroupGroup) _popupCanvasGroupGroup = Owner()->AddComponent<CanvasGroup>();
    return _popupCanvasGroupGroup;
}

} // namespace app
