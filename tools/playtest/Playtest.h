#pragma once

#include "engine/core/Json.h"
#include "support/Harness.h"

// Commands, content checks and gallery entries each add themselves, from a static object in their own file.
namespace playtest {

/// What follows the command's name on the command line, besides the options that every command takes.
struct Arguments {
    int Integer(const std::string& option, int fallback) const;
    std::string Text(const std::string& option, const std::string& fallback = {}) const;
    bool Has(const std::string& option) const { return options.contains(option); }

    std::map<std::string, std::string> options;
    std::vector<std::string> names;
};

struct Option {
    /// Without its dashes.
    std::string name;
    std::string help;
};

struct CommandInfo {
    std::string name;
    std::string help;
    /// Those that take a value, then those that do not.
    std::vector<Option> options;
    std::vector<Option> flags;
    /// Gives the report; "errors" is added to it.
    engine::Json (*run)(support::Harness& game, const Arguments& arguments);
    /// Of what may follow the options; empty for a command that takes nothing there.
    std::string namesHelp = {};
};

/// Reports faults through `Content::ReportProblem`, and may add counts to the report.
struct ContentCheckInfo {
    std::string name;
    void (*run)(support::Harness& game, engine::Json& report);
};

/// Sets up some screens on a fresh engine, and calls `TakePicture` for each.
struct GalleryEntryInfo {
    std::string name;
    void (*run)(support::Harness& game);
};

template <class Info>
struct Registration {
    Registration(Info info) { All().emplace(info.name, std::move(info)); }
    static std::map<std::string, Info>& All() {
        static std::map<std::string, Info> all;
        return all;
    }
};

using Command = Registration<CommandInfo>;
using ContentCheck = Registration<ContentCheckInfo>;
using GalleryEntry = Registration<GalleryEntryInfo>;

/// Adds the screen as it is now to the gallery, and notes what on it does not fit or is too small. Runs one frame.
void TakePicture(support::Harness& game, const std::string& name);

} // namespace playtest
