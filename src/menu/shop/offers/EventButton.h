#pragma once

#include "data/enums/EventType.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

class OfferSlidingPanel;

/// A side button with the time left of a live event, or with a badge for a panel's unseen offers.
class EventButton : public Component {
public:
    Ref<Button> GetButton() const { return button; }
    void RefreshBadge();
    void SetBadgeSuppressed(bool suppressed);
    /// Throws for a button that follows neither Halloween nor Xmas.
    void SetRemainingTime();
    void SetIntractable(bool interactable);

    void OnEnabled() override;
    void OnFirstFrame() override { RefreshBadge(); }
    void OnDisabled() override;

private:
    Ref<Button> button;
    Ref<SceneObject> blockerObj;
    EventType eventType = EventType::None;
    Ref<Text> timerTxt;
    OptionalRef<SceneObject> badge;
    OptionalRef<OfferSlidingPanel> offerSlidingPanel;
    FIELDS(button, blockerObj, eventType, timerTxt, badge, offerSlidingPanel)

    bool _isBadgeSuppressed = false;
};

} // namespace menu
