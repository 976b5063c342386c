#include "menu/shop/threetier/MiniMidiMaxiTextFormatter.h"

#include "app/text/DynamicTexts.h"
#include "foundation/text/Messages.h"

namespace menu {

Event<>& MiniMidiMaxiTextFormatter::TextsChanged() const {
    return texts.TextsChanged();
}

std::string MiniMidiMaxiTextFormatter::FormatBuyAll(const std::string& price) const {
    return Format(Messages::BuyAll, price);
}

std::string MiniMidiMaxiTextFormatter::FormatEndsIn(const std::string& remainingTime) const {
    return Format(Messages::EndsIn, remainingTime);
}

std::string MiniMidiMaxiTextFormatter::Format(const char* key, const std::string& parameter) const {
    return app::WithHashParams(texts.GetText(key, {}), {parameter});
}

} // namespace menu
