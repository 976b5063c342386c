#pragma once

#include "engine/core/DateTime.h"

#include <string>

/// Figures with a sign or unit, in the player's digits. Every screen writes them through these, and plain amounts
/// through `NumberUtils::FormatAmount`. Texts see to the reading order themselves (`engine::WithPersianNumbers`).
namespace foundation::Figures {

/// "x1,200". A tile has no room for more than four digits: `shortened` gives "x12.5k" from 10,000 on.
std::string Times(double amount, bool shortened = false);
/// "52%" for 52; "<1%" for a share that would round to nothing.
std::string Percent(double percent);
/// A stat's value: one decimal below 100 unless it is zero, none from 100 on, as in "12.9" and "1,100".
std::string Stat(double value);
/// The same with its sign in front, as in "+4.4".
std::string Change(double value);
/// The two largest units that are not zero, as in "2 d 5 h" and "45 m".
std::string Duration(engine::TimeSpan span);

} // namespace foundation::Figures
