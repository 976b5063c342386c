#pragma once

#include "menu/cards/collection/popups/DisassemblePopUp.h"

namespace menu {

class DisassembleTurretPopUp : public DisassemblePopUp {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::DisassembleTurretPopUp; }
    void Initialize(TurretItemPtr card) { Fill(std::move(card)); }
};

} // namespace menu
