#pragma once

#include "app/navigation/UIBaseScreen.h"

namespace menu {

/// Spare: a group of reward cards, which start hidden.
class RewardPanelCard : public app::UIMenu {
public:
    void InitView();

private:
    std::vector<Ref<SceneObject>> rewarsCards;
    FIELDS(rewarsCards)
};

} // namespace menu
