#pragma once

#include "menu/cards/collection/popups/DisassemblePopUp.h"

namespace menu {

/// Takes an ability card apart, for greenprints.
class DisassembleAbilityPopUp : public DisassemblePopUp {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::DisassembleAbilityPopUp; }
    void Initialize(AbilityItemPtr card) { Fill(std::move(card)); }
};

} // namespace menu
