#pragma once

#include "foundation/Prelude.h"

namespace data {
struct ChapterThemeConfig;
}

/// Readies a battle's shaders and pictures under the loading view.
namespace battle::BattleArtPreparation {

/// Before the board is built, so that the first frame with it, and the one that prepares its picture, have less to do.
void QueueBoard(const Asset<ChapterThemeConfig>& theme);
/// Once the battle stands: what its objects hold, and what the hand will show.
void QueueScreen();

} // namespace battle::BattleArtPreparation
