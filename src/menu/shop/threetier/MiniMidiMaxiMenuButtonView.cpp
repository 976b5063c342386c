#include "menu/shop/threetier/MiniMidiMaxiMenuButtonView.h"

#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/StringHelper.h"
#include "menu/shop/threetier/MiniMidiMaxiController.h"
#include "menu/shop/threetier/MiniMidiMaxiService.h"

namespace menu {

REGISTER_COMPONENT(MiniMidiMaxiMenuButtonView)

void MiniMidiMaxiMenuButtonView::Initialize(Ref<MiniMidiMaxiController> controller,
                                            std::shared_ptr<MiniMidiMaxiService> offerService) {
    service = std::move(offerService);
    button->onClick.Subscribe(this, [controller] { controller->ShowPopup(); });
}

void MiniMidiMaxiMenuButtonView::OnFrame() {
    if (!service || Time::RealNow() < nextTick) return;
    nextTick = Time::RealNow() + 1;
    const TimeSpan left = service->GetRemainingTime();
    // A payment that arrives late ends the offer, and nobody announces it.
    if (!service->IsButtonVisible()) return SetVisible(false);
    timerText->SetText(left > TimeSpan{} ? StringHelper::GetRemainingTimeString(left) : "");
}

} // namespace menu
