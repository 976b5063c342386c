#pragma once

namespace menu {

/// Where the player stands in the chain of main-hall upgrades, which are bought in the order of their numbers.
namespace SkillProgress {

int NextNumber();
int LastNumber();
bool CanAfford(int number);

} // namespace SkillProgress

} // namespace menu
