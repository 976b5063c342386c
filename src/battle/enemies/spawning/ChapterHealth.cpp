/*
 * Gives the health multiplier of the battle in hand: a fixed one in the tutorial, otherwise the
 * modifier for the current level's season.
 */
#include "battle/enemies/spawning/ChapterHealth.h"

#include "data/AppData.h"
#include "data/design/Operation.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/records/RunningBattle.h"

namespace battle {

float ChapterHealthFactor() {
    constexpr float kTutorialFactor = 0.95f;
    // Tested first, so a tutorial battle does not depend on the level's season.
    if (IsTutorialBattle()) return kTutorialFactor;
    const Ref<AppData> appData = AppData::Instance();
    return appData->GetChapterHealthModifier(appData->GetCurrentLevelConfig().season);
}

float RaisedByPercent(float value, float percent) {
    return Operation::ApplyOperation(value, percent, OperationType::Percent);
}

} // namespace battle
