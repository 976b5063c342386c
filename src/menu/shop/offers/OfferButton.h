#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// One offer of the side panel. It wears a badge until it has been pressed once in this run.
class OfferButton : public Component {
public:
    static inline Event<> OnBadgeChanged;
    Event<> onOpened;

    /// Without a picture it takes the pack's own.
    void UpdateView(const std::string& sku, const Sprite& picture = {});
    bool IsBadgeEnabled() const;

    void OnCreated() override;
    void OnEnabled() override { ShowTimer(); }

private:
    void ShowTimer();
    void OpenOffer();

    Ref<Button> button;
    Ref<Image> buttonBackground, icon;
    Ref<Text> nameText, timerText;
    Ref<SceneObject> badge, particle;
    FIELDS(button, buttonBackground, icon, nameText, timerText, badge, particle)

    std::string _offerSku;
};

} // namespace menu
