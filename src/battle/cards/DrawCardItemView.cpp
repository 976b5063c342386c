#include "battle/cards/DrawCardItemView.h"

namespace battle {

REGISTER_COMPONENT(DrawCardItemView)

const ChunkInGameData& DrawCardItemView::ActiveChunk() const {
    return DrawCardSystem::Instance()->ActiveChunk();
}

} // namespace battle
