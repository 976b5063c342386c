#pragma once

#include "engine/core/Ref.h"

namespace data {

/// Holds for as long as the battle lives.
void SetTutorialBattle(engine::Ref<engine::Object> battle);
bool IsTutorialBattle();

} // namespace data
