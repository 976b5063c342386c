#pragma once

#include "menu/cards/collection/popups/DisassemblePopUp.h"

namespace menu {

/// Takes a turret card apart, for blueprints.
class DisassembleTurretPopUp : public DisassemblePopUp {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::DisassembleTurretPopUp; }
    void Initialize(TurretItemPtr card) { Fill(std::move(card)); }
};

} // namespace menu
