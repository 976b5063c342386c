/*
 * Turns the picture each frame and resets its rotation when disabled, so each showing starts
 * unrotated.
 */
#include "app/dialogs/ConnectingView.h"

namespace app {

REGISTER_COMPONENT(ConnectingView)

void ConnectingView::OnFrame() {
    loadingImage->Rotate({0, 0, -rotationSpeed * Time::Delta(useRealTime ? Clock::Real : Clock::Game)});
}

void ConnectingView::OnDisabled() {
    loadingImage->SetLocalRotation(kNoRotation);
}

} // namespace app
