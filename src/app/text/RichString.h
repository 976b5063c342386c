#pragma once

#include "foundation/Prelude.h"

namespace app {

/// `SignColorDecorator` shows a positive number in green with a plus sign, and any other number in red.
ENUM(RichStringDecorator, SignColorDecorator = 1)

struct StringInfoParam {
    /// When set, the parameter is the text of this key, whose "$" receives the value.
    std::string key = {};
    std::string value = {};
    std::vector<RichStringDecorator> decorators = {};
    FIELDS(key, value, decorators)
};

/// A text put before or after one parameter, outside its decorations.
struct StringInfoParamExtension {
    /// The parameter, counted from 0.
    int index = 0;
    bool isPostfix = false;
    std::string value = {};
    FIELDS(index, isPostfix, value)
};

/// Spare: a text key together with the parameters that fill its "$1", "$2" ...
struct RichString {
    std::string Key = {};
    std::vector<StringInfoParam> Params = {};
    FIELDS(Key, Params)

    std::string Text(const std::vector<StringInfoParamExtension>& extensions = {}) const;
    bool IsValid() const;
    /// The fallback when the key has no text.
    std::string GetLocalizedText(const std::string& fallback) const;
};

} // namespace app
