#pragma once

#include "data/save/run/SaveChapterModel.h"
#include "foundation/Prelude.h"

// Reads the running battle into the record of an unfinished run.
namespace battle {

/// Not in the tutorial, after the end, while a boss lives or while the hall is down.
bool CanSaveCurrentChapter();
/// Empty when the scene lacks a part of the battle.
std::optional<SaveChapterModel> TryCreateSaveData();

} // namespace battle
