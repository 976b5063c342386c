#pragma once

#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

namespace engine {
class Text;
}

/// The lines that the info popups and the merge screens have in common, in the player's language.
namespace menu::InfoTexts {

inline constexpr Color kShortColor = Color::Red();
inline constexpr Color kEnoughColor = Color::Green();

std::string InColor(const std::string& text, Color color);
/// "Level 3 of 10".
std::string LevelOutOf(int level, int maxLevel);
/// In white, or in red while the player cannot pay it.
void ShowPrice(Text& label, const std::string& price, bool affordable);
/// "18/24", in red while it falls short and in green otherwise.
void ShowOwnedOverRequired(Text& label, int owned, int required);
/// The value, followed in green by what it is about to gain, if anything.
std::string ValueWithGain(float current, float next);
std::string TargetName(TargetType target);
/// The message with the missing amount.
std::string Shortage(std::string_view key, int64_t missing);

} // namespace menu::InfoTexts
