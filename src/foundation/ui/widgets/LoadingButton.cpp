#include "foundation/ui/widgets/LoadingButton.h"

#include "engine/ui/controls/Button.h"

namespace foundation {

REGISTER_COMPONENT(LoadingButton)

void LoadingButton::SetLoading(bool loading, bool changeInteractable) {
    if (changeInteractable) button->SetInteractable(!loading);
    text->SetActive(!loading);
    loadingAnimation->SetActive(loading);
}

} // namespace foundation
