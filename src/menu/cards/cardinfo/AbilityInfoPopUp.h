#pragma once

#include "menu/cards/cardinfo/CardInfoPopUp.h"

namespace menu {

/// What a tap on one of the collection's ability cards opens.
class AbilityInfoPopUp : public CardInfoPopUp<AbilityItem> {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::AbilityInfoPopUp; }
};

} // namespace menu
