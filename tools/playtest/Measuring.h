#pragma once

namespace playtest {

/// From some fixed moment.
double WallSeconds();
/// The time that this thread has run, which other programs on a busy machine do not lengthen.
double ThreadSeconds();
double ResidentMegabytes();
/// For a report.
double Rounded(double value, int decimals);

} // namespace playtest
