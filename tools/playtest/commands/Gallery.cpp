/*
 * Runs the wanted gallery entries, each on a freshly reinstalled game, and sums up which texts
 * overflow and which texts and targets are too small. TakePicture adds its findings to variables
 * shared across the file, and Gallery reads them once the entries have run. The findings
 * themselves go to stderr, and only their numbers into the report.
 */
#include "playtest/Playtest.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "playtest/Legibility.h"

#include <algorithm>
#include <fmt/format.h>
#include <ranges>

namespace playtest {

using namespace engine;

namespace {
// Nothing resets these three, so they cover every picture taken in the process.
int pictures = 0;
std::set<std::string> overflows;
Legibility legibility;

bool IsWanted(const std::string& entry, const std::vector<std::string>& prefixes) {
    // Without any names every entry is wanted. Otherwise the start is enough: "Main" also takes
    // "MainMenu".
    return prefixes.empty() || std::ranges::any_of(prefixes, [&](const auto& name) { return entry.starts_with(name); });
}

/// A mistyped name would otherwise pass as a gallery with nothing wrong.
void RequireEntry(const std::string& prefix) {
    const auto matches = [&](const auto& entry) { return IsWanted(entry.first, {prefix}); };
    const auto& entries = GalleryEntry::All();
    if (std::ranges::any_of(entries, matches)) return;
    throw std::invalid_argument(fmt::format("no gallery entry starts with '{}'; there are {}", prefix,
                                            fmt::join(std::views::keys(entries), ", ")));
}

void Print(std::string_view kind, const Legibility::Findings& findings) {
    for (const auto& [object, size] : findings)
        fmt::print(stderr, "{} ({}): {}\n", kind, size, object);
}

Json Gallery(support::Harness& game, const Arguments& arguments) {
    // All names are checked before the first entry runs, so a mistyped one fails at once and not
    // after many pictures.
    std::ranges::for_each(arguments.names, RequireEntry);
    for (const auto& [name, entry] : GalleryEntry::All()) {
        if (!IsWanted(name, arguments.names)) continue;
        game.Reinstall();
        RunGuarded({}, [&] { entry.run(game); });
    }
    for (const std::string& overflow : overflows)
        fmt::print(stderr, "overflow: {}\n", overflow);
    Print("small text", legibility.SmallTexts());
    Print("small target", legibility.SmallTargets());
    Json report;
    report.Set("pictures", pictures);
    report.Set("overflows", int(overflows.size()));
    report.Set("small_texts", int(legibility.SmallTexts().size()));
    report.Set("small_targets", int(legibility.SmallTargets().size()));
    return report;
}

const Command kGallery({"gallery",
                        "One picture of every screen, popup and unit, or of the named entries",
                        {},
                        {},
                        Gallery,
                        "The entries whose names begin so, or all"});
} // namespace

void TakePicture(support::Harness& game, const std::string& name) {
    game.Shot(name);
    ++pictures;
    for (const Ref<Text>& text : Scenes::FindAll<Text>()) {
        // Only texts that are shown can overflow visibly, so inactive and culled ones are passed
        // over.
        if (!text->IsActiveAndEnabled() || text->IsCulled() || !text->Overflows()) continue;
        // The set holds the object together with its words: the same text seen in two pictures
        // counts once, but other words in the same object count again.
        overflows.insert(text->Owner()->Describe() + ": " + text->GetText());
    }
    legibility.Inspect(game, name);
}

} // namespace playtest
