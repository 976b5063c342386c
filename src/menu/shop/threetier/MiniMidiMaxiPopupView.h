#pragma once

#include "app/navigation/UIPopup.h"
#include "menu/shop/threetier/MiniMidiMaxiTextFormatter.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

class MiniMidiMaxiController;
class MiniMidiMaxiService;
class MiniMidiMaxiTierCardView;

/// The popup of the three-tier offer. Its first showing starts the offer's window.
class MiniMidiMaxiPopupView : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::MiniMidiMaxiPopup; }
    bool IsValid(std::string& error) const;
    /// Once, before it is shown.
    void Initialize(Ref<MiniMidiMaxiController> controller, std::shared_ptr<MiniMidiMaxiService> offerService,
                    MiniMidiMaxiTextFormatter formatter);
    void Refresh();
    void Show(ScreenDataPtr) override;

    void OnFrame() override;

private:
    void RefreshLocalizedText();
    void RefreshBuyAllText();
    void RefreshTimerText();
    void PurchaseAll();

    Ref<Text> timerText, buyAllButtonText;
    Ref<Button> closeButton, buyAllButton;
    Ref<Image> buyAllButtonBackground;
    std::vector<Ref<MiniMidiMaxiTierCardView>> tierCards;
    FIELDS(timerText, buyAllButtonText, closeButton, buyAllButton, buyAllButtonBackground, tierCards)

    std::shared_ptr<MiniMidiMaxiService> service;
    std::optional<MiniMidiMaxiTextFormatter> textFormatter;
    double nextTick = 0;
};

} // namespace menu
