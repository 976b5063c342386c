#include "menu/chests/slots/ChestTexts.h"

#include "app/text/DynamicTexts.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"

namespace menu::ChestTexts {

std::string Hours(int hours) {
    return NumberUtils::FormatAmount(hours) + " " + Localize("Hours");
}

std::string Remaining(TimeSpan remaining) {
    const std::string text = StringHelper::GetRemainingTimeString(remaining);
    return StringHelper::FormatLocalizeNumber(std::string_view(text));
}

} // namespace menu::ChestTexts
