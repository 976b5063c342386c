#pragma once

#include "foundation/Prelude.h"

// How the battle in hand scales the numbers of its enemies and bosses.
namespace battle {

/// What their health is multiplied by.
float ChapterHealthFactor();
float RaisedByPercent(float value, float percent);

} // namespace battle
