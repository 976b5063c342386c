/*
 * Keeps one reference to the tutorial battle and answers from whether that reference still holds.
 */
#include "data/records/RunningBattle.h"

#include "foundation/Prelude.h"

namespace data {
namespace {

RunState<Ref<Object>> tutorialBattle;

} // namespace

void SetTutorialBattle(Ref<Object> battle) {
    *tutorialBattle = std::move(battle);
}

bool IsTutorialBattle() {
    return bool(*tutorialBattle);
}

} // namespace data
