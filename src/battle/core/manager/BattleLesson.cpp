#include "battle/core/manager/BattleLesson.h"

#include "data/appdata/RunningBattle.h"

namespace battle {

Ref<BattleLesson> BattleLesson::Running() {
    return IsExist() && IsTutorialBattle() ? Instance() : nullptr;
}

} // namespace battle
