#pragma once

#include "features/seasonpass/popups/SeasonPassPopup.h"

namespace engine {
class Text;
} // namespace engine

namespace features {

/// Announces a new season. Closing it records that it was seen.
class SeasonPassStartPopup : public SeasonPassPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::SeasonPassStartPopup; }
    void Show(ScreenDataPtr data) override;

private:
    Ref<Text> seasonText;
    Ref<Text> titleText;
    Ref<Text> remainingTimeText;
    Ref<Text> detailsText;
    FIELDS_WITH_BASE(SeasonPassPopup, seasonText, titleText, remainingTimeText, detailsText)
};

} // namespace features
