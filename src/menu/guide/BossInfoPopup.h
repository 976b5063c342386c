#pragma once

#include "app/navigation/UIPopup.h"
#include "data/enums/EnemyTypes.h"

namespace engine {
class Button;
}

namespace menu {

class OpponentView;

/// The guide's page about one boss.
class BossInfoPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::BossInfoPopup; }
    void UpdateView(BossType bossType);

    void OnCreated() override;

private:
    Ref<OpponentView> opponentView;
    Ref<Button> closeButton;
    FIELDS(opponentView, closeButton)
};

} // namespace menu
