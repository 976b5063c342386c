#pragma once

#include "data/design/StatData.h"
#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"

namespace battle {

/// A power that is bought with gems during a battle, and acts at once.
class BaseBooster : public Component {
public:
    virtual void Init(const StatList& /*stats*/) {}
    virtual void Action() = 0;
    void SelectBooster(bool state) { isSelected = state; }

    data::BoosterType BoosterType() const { return boosterType; }
    bool IsSelected() const { return isSelected; }

private:
    data::BoosterType boosterType = data::BoosterType::None;
    FIELDS(boosterType)

    bool isSelected = false;
};

} // namespace battle
