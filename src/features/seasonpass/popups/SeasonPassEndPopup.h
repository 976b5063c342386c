#pragma once

#include "features/seasonpass/popups/SeasonPassPopup.h"

namespace engine {
class Text;
} // namespace engine

namespace features {

/// Lists what the end of the last season granted by itself. Closing it acknowledges the list.
class SeasonPassEndPopup : public SeasonPassPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::SeasonPassEndPopup; }
    void Show(ScreenDataPtr data) override;

private:
    Ref<Text> summaryText;
    FIELDS_WITH_BASE(SeasonPassPopup, summaryText)
};

} // namespace features
