#pragma once

#include "features/seasonpass/popups/SeasonPassPopup.h"

namespace engine {
class Text;
} // namespace engine

namespace features {

/// Sells the score that the next level still lacks, for gems.
class SeasonPassStepUpPopup : public SeasonPassPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::SeasonPassStepUpPopup; }
    void Show(ScreenDataPtr data) override;
    void OnCreated() override;

private:
    Task<> ConfirmAsync();
    void SetBusy(bool value);

    Ref<Text> levelText;
    Ref<Text> descriptionText;
    Ref<Text> gemCostText;
    Ref<Button> confirmButton;
    FIELDS_WITH_BASE(SeasonPassPopup, levelText, descriptionText, gemCostText, confirmButton)

    bool busy = false;
    /// Whose level is for sale.
    std::string season;
};

} // namespace features
