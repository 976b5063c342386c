#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace battle {

ENUM(WavePreviewEntityKind, Enemy = 0, Boss = 1)

/// One kind of enemy or boss in the coming wave.
struct WavePreviewRowData {
    WavePreviewEntityKind Kind = WavePreviewEntityKind::Enemy;
    std::string NameKey;
    int Count = 0;
    Sprite ClassIcon;

    bool IsBoss() const { return Kind == WavePreviewEntityKind::Boss; }
};

} // namespace battle
