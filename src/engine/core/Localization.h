#pragma once

#include "engine/core/Event.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// How the current language is written.
struct Script {
    bool rightToLeft = false;
    /// See `WithPersianNumbers`.
    bool persianNumbers = false;
    char16_t groupSeparator = u',';
    /// As French has it: "Total : 3".
    bool blankBeforeColon = false;
};

/// Where the game plugs its text tables in, so that `text="@KEY"` and mirrored layouts follow the language.
class Localization {
public:
    using Lookup = std::function<std::optional<std::string>(std::string_view key)>;

    /// Gives a key's text in the current language. It stays for the whole process, and should answer at any time:
    /// reading a template reports each key that it does not know. Returns the one that it replaces.
    static Lookup SetLookup(Lookup lookup);
    /// Says that the lookup now answers in another language, and raises `OnChanged`.
    static void LanguageChanged(Script script);

    /// The key itself when there is no text for it.
    static std::string Translate(std::string_view key);
    static bool IsMissing(std::string_view key);
    static const Script& CurrentScript();
    static bool IsRightToLeft() { return CurrentScript().rightToLeft; }
    static Event<>& OnChanged();
    /// Grows with each change.
    static int Revision();
};

} // namespace engine
