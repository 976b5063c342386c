#include "menu/shop/threetier/MiniMidiMaxiRewardAmountFormatter.h"

#include "foundation/text/NumberFormat.h"
#include "foundation/text/StringHelper.h"

#include <algorithm>

namespace menu::MiniMidiMaxiRewardAmountFormatter {

using foundation::StringHelper::FormatLocalizeNumber;

namespace {

constexpr int TenThousand = 10'000;
constexpr int HundredThousand = 100'000;
constexpr int OneMillion = 1'000'000;

int64_t RoundUpToMultiple(int64_t value, int multiple) {
    return (value + multiple - 1) / multiple * multiple;
}

std::string FormatMillions(int64_t value) {
    return FormatLocalizeNumber(double(value) / OneMillion, "F1") + "M";
}

std::string FormatRoundedValue(int64_t value) {
    if (value >= OneMillion) return FormatMillions(value);
    return FormatLocalizeNumber(int(value / 1000), "N0") + "K";
}

} // namespace

std::string Format(int amount) {
    if (amount < TenThousand) return FormatLocalizeNumber(std::max(0, amount), "N0");
    if (amount < HundredThousand) return FormatRoundedValue(RoundUpToMultiple(amount, 5'000));
    if (amount >= OneMillion) return FormatRoundedValue(RoundUpToMultiple(amount, HundredThousand));
    return FormatRoundedValue(std::min(RoundUpToMultiple(amount, TenThousand), RoundUpToMultiple(amount, 25'000)));
}

} // namespace menu::MiniMidiMaxiRewardAmountFormatter
