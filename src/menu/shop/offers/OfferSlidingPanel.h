#pragma once

#include "engine/render/Sprite.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class RectTransform;
} // namespace engine

namespace menu {

class EventButton;
class OfferButton;

/// The panel that slides in from the battle tab's left edge, with a button for each pack on sale to this player.
class OfferSlidingPanel : public Component {
public:
    /// Empty outside the menu.
    static Ref<OfferSlidingPanel> Instance() { return instance; }

    void UpdateView();
    void TogglePanel();
    bool HasUnseenOffers() const;
    bool IsOpen() const { return offerSlidingPanel->IsActiveSelf(); }

    /// The slow way out, in its two parts. A tap closes the panel at once instead.
    Tween SlideOut();
    Tween FadeOut();

    void OnBound() override { instance = this; }
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void AddOffer(const std::string& sku, const Sprite& icon);
    Task<> Open();
    void FinalizeClosed();

    static inline Ref<OfferSlidingPanel> instance;

    Ref<Button> mainButton;
    Ref<SceneObject> offerSlidingPanel;
    /// While the panel is open it lies at its anchor's x, clear of the main button.
    Ref<RectTransform> buttonPanel;
    Ref<Button> backgroundButton;
    Ref<EventButton> eventButton;
    std::vector<Ref<OfferButton>> offerButtons;
    float fadeInDuration = 0.18f;
    float moveDistance = 700;
    float slideDuration = 0.45f;
    Ease openingEase = Ease::OutCubic;
    Ease closingEase = Ease::InCubic;
    FIELDS(mainButton, offerSlidingPanel, buttonPanel, backgroundButton, eventButton, offerButtons, fadeInDuration,
           moveDistance, slideDuration, openingEase, closingEase)

    bool _isTransitioning = false;
    Tween motion;
};

} // namespace menu
