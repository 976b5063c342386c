/*
 * Builds a text from a key and its parameters: `Text` renders each one through `GetParam`, and
 * `WithParams` puts the results at the numbered marks. A parameter is layered from the inside out:
 * value, optional localized wrapper, decorators, extensions.
 */
#include "app/text/RichString.h"

#include "app/text/DynamicTexts.h"
#include "foundation/text/NumberFormat.h"

namespace app {
namespace {

std::string GetSignColorDecorator(const StringInfoParam& param, bool isPostfix) {
    if (isPostfix) return "</color>";
    const std::optional<DecimalNumber> number = DecimalNumber::Parse(param.value);
    // A value of 5 comes out green as "+5"; -3 comes out red with the minus it already has, and 0
    // is red without a sign.
    return number && number->ToDouble() <= 0 ? "<color=#ff0000>" : "<color=#65d92b>+";
}

std::string GetDecoratorText(const StringInfoParam& param, bool isPostfix) {
    std::string text;
    for (const RichStringDecorator decorator : param.decorators) {
        if (decorator == RichStringDecorator::SignColorDecorator) text += GetSignColorDecorator(param, isPostfix);
    }
    return text;
}

std::string GetExtension(const std::vector<StringInfoParamExtension>& extensions, int index, bool isPostfix) {
    std::string text;
    for (const StringInfoParamExtension& extension : extensions) {
        if (extension.index == index && extension.isPostfix == isPostfix) text += extension.value;
    }
    return text;
}

std::string GetParam(const StringInfoParam& param, const std::vector<StringInfoParamExtension>& extensions, int index) {
    const std::string body = param.key.empty() ? param.value : WithParam(Localize(param.key), param.value);
    // The decoration wraps the whole body, so a key text "$ coins" with the value 5 and the sign
    // colour reads "+5 coins", all in green.
    const std::string decorated = GetDecoratorText(param, false) + body + GetDecoratorText(param, true);
    return GetExtension(extensions, index, false) + decorated + GetExtension(extensions, index, true);
}

} // namespace

std::string RichString::Text(const std::vector<StringInfoParamExtension>& extensions) const {
    if (Key.empty()) return {};
    std::vector<std::string> filled;
    // The number of parameters filled so far is the index of the current one; index 0 goes to
    // "$1".
    for (const StringInfoParam& param : Params)
        filled.push_back(GetParam(param, extensions, int(filled.size())));
    return WithParams(Localize(Key), filled);
}

bool RichString::IsValid() const {
    return IsValidTextKey(Key);
}

std::string RichString::GetLocalizedText(const std::string& fallback) const {
    return IsValid() ? Text() : fallback;
}

} // namespace app
