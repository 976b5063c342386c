#pragma once

#include "menu/cards/cardinfo/CardInfoPopUp.h"

namespace menu {

/// What a tap on one of the collection's turret cards opens.
class TurretInfoPopUp : public CardInfoPopUp<TurretItem> {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::TurretInfoPopUp; }
};

} // namespace menu
