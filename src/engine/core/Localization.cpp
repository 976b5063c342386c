/*
 * Answers text lookups through one installed function and tells listeners when the language
 * changes. Without a function, or without a text, a key stands for itself.
 */
#include "engine/core/Localization.h"

#include "engine/core/RunState.h"

namespace engine {
namespace {

RunState<Script> currentScript;
RunState<Event<>> changed;
int revision = 0;

Localization::Lookup& InstalledLookup() {
    static Localization::Lookup lookup;
    return lookup;
}

} // namespace

Localization::Lookup Localization::SetLookup(Lookup lookup) {
    return std::exchange(InstalledLookup(), std::move(lookup));
}

// The script and revision are updated before the event, so listeners already see the new state.
void Localization::LanguageChanged(Script script) {
    *currentScript = script;
    ++revision;
    OnChanged()();
}

std::string Localization::Translate(std::string_view key) {
    if (!InstalledLookup()) return std::string(key);
    return InstalledLookup()(key).value_or(std::string(key));
}

bool Localization::IsMissing(std::string_view key) {
    // With no lookup installed, nothing counts as missing.
    return InstalledLookup() && !InstalledLookup()(key);
}

const Script& Localization::CurrentScript() {
    return *currentScript;
}

Event<>& Localization::OnChanged() {
    return *changed;
}

int Localization::Revision() {
    return revision;
}

} // namespace engine
