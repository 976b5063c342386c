#pragma once

namespace playtest {

/// From some fixed moment.
double WallSeconds();
/// The time that this thread has run, which other programs on a busy machine do not lengthen.
double ThreadSeconds();
/// The same for all of this process's threads, from its start.
double ProcessSeconds();
double ResidentMegabytes();
/// For a report.
double Rounded(double value, int decimals);

} // namespace playtest
