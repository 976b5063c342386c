#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

class MiniMidiMaxiController;
class MiniMidiMaxiService;

/// The button that counts the three-tier offer's window down and opens its popup.
class MiniMidiMaxiMenuButtonView : public Component {
public:
    void Initialize(Ref<MiniMidiMaxiController> controller, std::shared_ptr<MiniMidiMaxiService> offerService);
    void SetVisible(bool visible) { SetActive(visible); }

    void OnEnabled() override { nextTick = 0; }
    void OnFrame() override;

private:
    Ref<Button> button;
    Ref<Text> timerText;
    FIELDS(button, timerText)

    std::shared_ptr<MiniMidiMaxiService> service;
    double nextTick = 0;
};

} // namespace menu
