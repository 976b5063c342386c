#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
}

namespace battle {

class DamageStatsPanelView;

/// The damage statistics so far, opened from the battle's settings.
class DamageStatsPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::DamageStatsPopup; }
    void Show(ScreenDataPtr data) override;
    void Hide() override;

    void OnCreated() override;

private:
    Ref<DamageStatsPanelView> panelView;
    Ref<Button> okButton;
    FIELDS(panelView, okButton)
};

} // namespace battle
