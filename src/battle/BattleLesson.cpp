#include "battle/BattleLesson.h"

#include "data/records/RunningBattle.h"

namespace battle {

Ref<BattleLesson> BattleLesson::Running() {
    return IsExist() && IsTutorialBattle() ? Instance() : nullptr;
}

} // namespace battle
