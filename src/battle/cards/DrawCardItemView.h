#pragma once

#include "battle/cards/DrawCardSystem.h"

namespace battle {

/// Spare: stands for one category of the card draw in a display of the phase in hand.
class DrawCardItemView : public Component {
public:
    EDrawCategory drawCategory = EDrawCategory::None;
    FIELDS(drawCategory)

    const ChunkInGameData& ActiveChunk() const;
};

} // namespace battle
