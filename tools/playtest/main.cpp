/*
 * Turns a command line into one run of one playtest command and prints its report as JSON. Every
 * registered command becomes a subcommand, and all of them write into the same HarnessOptions and
 * Arguments, which works because exactly one subcommand is accepted per run. Parsing has to finish
 * before Run, since the harness is built from the parsed options. The exit code tells a script
 * whether the game recorded errors.
 */
#include "playtest/Playtest.h"

#include "engine/core/Strings.h"
#include "foundation/text/StringTables.h"

#include <CLI/CLI.hpp>
#include <fmt/core.h>

namespace playtest {

// The fallback covers only an option that was not given; one that is given but is not a number
// throws. The name is passed without its dashes, as AddOwnOptions stores it.
int Arguments::Integer(const std::string& option, int fallback) const {
    if (!Has(option)) return fallback;
    const auto value = engine::ParseInteger(options.at(option));
    if (!value) throw std::invalid_argument("--" + option + " takes a whole number");
    return int(*value);
}

std::string Arguments::Text(const std::string& option, const std::string& fallback) const {
    return Has(option) ? options.at(option) : fallback;
}

namespace {
// CLI11 keeps references to the fields and fills them during parsing, so the options object must
// outlive the app's parse. A field whose option is not given keeps its default.
void AddCommonOptions(CLI::App& app, support::HarnessOptions& options) {
    app.add_option("--seed", options.seed, "The seed of every random draw");
    app.add_option("--data-dir", options.dataFolder, "Where the saves are (default: a fresh temporary folder)");
    app.add_option("--language", options.language, "What the player speaks")
        ->check(CLI::IsMember(foundation::StringTables::AvailableLocales()));
    app.add_option("--shots", options.shotsFolder, "Where pictures go");
    app.add_flag("--draw", options.drawsFrames, "Draws every fourth frame, also for the report's longest frames");
    const auto setSize = [&options](const std::string& size) {
        // Both numbers must be read: "1080x1920" gives 2 and passes, "1080" gives 1 and is
        // rejected.
        if (std::sscanf(size.c_str(), "%dx%d", &options.width, &options.height) != 2) {
            throw CLI::ValidationError("--size", "expected WxH");
        }
    };
    app.add_option_function<std::string>("--size", setSize, "The screen in pixels, as WxH");
}

void AddOwnOptions(CLI::App& app, const CommandInfo& command, Arguments& arguments) {
    for (const auto& [name, help] : command.options) {
        // The name is copied into the callback, which runs during parsing, long after this loop
        // has ended.
        const auto store = [&arguments, name = name](const std::string& value) { arguments.options[name] = value; };
        app.add_option_function<std::string>("--" + name, store, help);
    }
    // Indexing without assigning creates the key with an empty value; for a flag, the presence of
    // the key is the whole message.
    for (const auto& [name, help] : command.flags)
        app.add_flag_callback("--" + name, [&arguments, name = name] { arguments.options[name]; }, help);
    // A command without help for names takes no positional arguments, so a stray word is a parse
    // error.
    if (!command.namesHelp.empty()) app.add_option("names", arguments.names, command.namesHelp);
}

int Run(const CommandInfo& command, const support::HarnessOptions& options, const Arguments& arguments) {
    support::Harness game(options);
    // Starts as an empty object so that the error count has somewhere to go even if the guarded
    // command never delivers a report.
    engine::Json report = engine::Json::MakeObject();
    engine::RunGuarded({}, [&] { report = command.run(game, arguments); });
    // Set after the command has finished, so it counts every error up to then. Two errors give
    // "errors": 2 and a failing exit code.
    report.Set("errors", int(game.errors.size()));
    fmt::print("{}\n", report.Dump());
    return game.errors.empty() ? EXIT_SUCCESS : EXIT_FAILURE;
}
} // namespace

} // namespace playtest

int main(int argc, char** argv) {
    CLI::App app("Plays Bastionfall under a virtual clock, with a robot's finger.");
    support::HarnessOptions options;
    playtest::Arguments arguments;
    for (const auto& [name, command] : playtest::Command::All()) {
        CLI::App& subcommand = *app.add_subcommand(name, command.help);
        playtest::AddCommonOptions(subcommand, options);
        playtest::AddOwnOptions(subcommand, command, arguments);
    }
    // Exactly one subcommand is required, which is why the first element can be taken below
    // without a check.
    app.require_subcommand(1);
    // On bad arguments or a call for help this macro prints the message and returns from main.
    CLI11_PARSE(app, argc, argv);

    try {
        return playtest::Run(playtest::Command::All().at(app.get_subcommands()[0]->get_name()), options, arguments);
    } catch (const std::exception& error) {
        // Goes to stderr, so that stdout is left to the JSON report.
        fmt::print(stderr, "{}\n", error.what());
        return EXIT_FAILURE;
    }
}
