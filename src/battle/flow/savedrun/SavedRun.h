#pragma once

#include "data/save/run/SaveChapterModel.h"

/// Puts an unfinished run back, in the three steps of the board's set-up.
namespace battle::SavedRun {

/// Replaces the parts of a layout that the run has saved. The number of paths stays the layout's.
void ApplyTo(LevelLayout& layout, const SaveChapterModel& run);
/// The wave, and the counts of offers and refreshes.
void RestoreCounters(const SaveChapterModel& run);
/// Once the board stands: its items and towers, the hall's health, the abilities and the boosters.
Task<> Restore(SaveChapterModel run);

} // namespace battle::SavedRun
