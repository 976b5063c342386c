#include "menu/cards/cardinfo/InfoTexts.h"

#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "foundation/graphics/ColorExtensions.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"

namespace menu::InfoTexts {

using NumberUtils::FormatAmount;
using NumberUtils::FormatNumberTwoDecimal;
using StringHelper::InReadingOrder;

namespace {

void ShowAmount(Text& label, const std::string& amount, Color color) {
    label.SetText(InColor(amount, color));
    label.SetOutlineColor(ColorExtensions::OutlineFor(color));
}

} // namespace

std::string InColor(const std::string& text, Color color) {
    return fmt::format("<color={}>{}</color>", ColorExtensions::GetHex(color), text);
}

std::string LevelOutOf(int level, int maxLevel) {
    return fmt::format("{} {} {} {}", Localize("TowerLevel"), FormatAmount(level), Localize("_CARD_LEVEL_DIVIDER"),
                       FormatAmount(maxLevel));
}

void ShowPrice(Text& label, const std::string& price, bool affordable) {
    ShowAmount(label, price, affordable ? Color::White() : kShortColor);
}

void ShowOwnedOverRequired(Text& label, int owned, int required) {
    ShowAmount(label, FormatAmount(owned) + "/" + FormatAmount(required),
               owned < required ? kShortColor : kEnoughColor);
}

std::string ValueWithGain(float current, float next) {
    const std::string value = FormatNumberTwoDecimal(current);
    if (next <= current) return value;
    return InReadingOrder(value + " " + InColor(" + " + FormatNumberTwoDecimal(next - current), kEnoughColor));
}

std::string TargetName(TargetType target) {
    switch (target) {
    case TargetType::Ground:
        return Localize("TargetGround");
    case TargetType::Air:
        return Localize("TargetAir");
    case TargetType::Ground_Air:
        return Localize("TargetAirGround");
    default:
        return Localize("TargetNone");
    }
}

std::string Shortage(std::string_view key, int64_t missing) {
    return app::WithHashParams(Localize(key), {FormatAmount(missing)});
}

} // namespace menu::InfoTexts
