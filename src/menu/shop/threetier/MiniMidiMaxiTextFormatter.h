#pragma once

#include "foundation/Prelude.h"

namespace app {
class ILocalizedTextProvider;
}

namespace menu {

/// The two localized phrases of the three-tier offer's popup.
class MiniMidiMaxiTextFormatter {
public:
    /// The provider outlives every scene.
    explicit MiniMidiMaxiTextFormatter(app::ILocalizedTextProvider& texts) : texts(texts) {}

    Event<>& TextsChanged() const;
    std::string FormatBuyAll(const std::string& price) const;
    std::string FormatEndsIn(const std::string& remainingTime) const;

private:
    std::string Format(const char* key, const std::string& parameter) const;

    app::ILocalizedTextProvider& texts;
};

} // namespace menu
