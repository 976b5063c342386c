/*
 * Finds and reads the game's content and keeps the records made from it. Texts handed to `Provide`
 * come before files on disk, and `Exists`, `Read` and `List` take both into account. `Asset`
 * fetches its slot through `CachedAsset` and has `ReadAsset` fill a new record by way of
 * `ReadJson`. Faults in content gather in one list through `ReportProblem`, and the load goes on.
 */
#include "engine/assets/Content.h"

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/core/RunState.h"

#include <algorithm>
#include <fmt/core.h>
#include <fstream>
#include <sstream>
#include <typeindex>

namespace engine {

namespace fs = std::filesystem;

namespace {
struct State {
    /// Empty: beside the program.
    fs::path authored;
    fs::path baked;
    std::map<std::string, std::string, std::less<>> provided;
    /// Files that were there when they were asked for. The authored ones stay for as long as the game runs.
    std::set<std::string, std::less<>> found;
    std::vector<std::string> problems;
    // The type is part of the key because the pointer is untyped: one file read as two types gives
    // two records.
    std::map<std::pair<std::string, std::type_index>, std::shared_ptr<void>> assets;
};
RunState<State> state;

// Takes the stored path by reference, so the folder worked out on first use is kept for later
// calls. The link in /proc is Linux's path to the running program.
const fs::path& LocateFolder(fs::path& folder, const char* name) {
    if (folder.empty()) folder = fs::read_symlink("/proc/self/exe").parent_path() / name;
    return folder;
}

/// A name that came from a save or a server must not reach outside the content.
bool StaysInside(std::string_view path) {
    // Joining an absolute path to a folder would replace the folder, hence the test for a slash.
    // Two dots are refused anywhere, even inside a name such as "a..b".
    return !path.starts_with('/') && path.find("..") == std::string_view::npos;
}
} // namespace

void Content::SetFolders(fs::path authored, fs::path baked) {
    // An empty argument keeps the folder in use. `found` is cleared because its entries were seen
    // in the old folder.
    if (!authored.empty()) state->authored = std::move(authored);
    state->found.clear();
    if (!baked.empty()) state->baked = std::move(baked);
}

const fs::path& Content::Folder() {
    return LocateFolder(state->authored, "content");
}

const fs::path& Content::BakedFolder() {
    return LocateFolder(state->baked, "baked");
}

bool Content::Exists(std::string_view path) {
    // Only hits are remembered, so a file that appears later is still noticed.
    if (state->provided.contains(path) || state->found.contains(path)) return true;
    std::error_code ignored;
    if (!StaysInside(path) || !fs::is_regular_file(Folder() / path, ignored)) return false;
    state->found.emplace(path);
    return true;
}

std::optional<std::string> Content::Read(std::string_view path) {
    if (const auto provided = state->provided.find(path); provided != state->provided.end()) return provided->second;
    if (!Exists(path)) return std::nullopt;
    std::ostringstream text;
    text << std::ifstream(Folder() / path, std::ios::binary).rdbuf();
    return std::move(text).str();
}

std::vector<std::string> Content::List(std::string_view folder, std::string_view extension) {
    std::set<std::string> names;
    const auto addIfBelow = [&](std::string_view path, const std::string& prefix) {
        if (!path.starts_with(prefix) || !path.ends_with(extension)) return;
        // Folder and extension are cut off: "design/chapters/01.json" listed under
        // "design/chapters" with ".json" gives "01". The set sorts the names and merges a provided
        // text with a file of the same name.
        names.emplace(path.substr(prefix.size(), path.size() - prefix.size() - extension.size()));
    };
    const fs::path root = Folder() / folder;
    std::error_code ignored;
    // With the error code, a folder that is not there gives an empty loop instead of an exception.
    for (const auto& entry : fs::recursive_directory_iterator(root, ignored)) {
        if (entry.is_regular_file()) addIfBelow(entry.path().generic_string(), root.generic_string() + "/");
    }
    for (const auto& [path, text] : state->provided)
        addIfBelow(path, std::string(folder) + "/");
    return {names.begin(), names.end()};
}

Json Content::ReadJson(std::string_view path) {
    try {
        if (const auto text = Read(path)) return Json::Parse(*text);
        ReportProblem(path, 0, "there is no such file");
    } catch (const JsonError& error) {
        ReportProblem(path, error.line, error.what());
    }
    // A missing file and a broken one both end here, already reported, with an empty value for the
    // caller.
    return {};
}

void Content::Provide(std::string path, std::string text) {
    // Replaces an earlier text for the path. A record already made from it is not read again while
    // it stays cached.
    state->provided.insert_or_assign(std::move(path), std::move(text));
}

void Content::Unload(std::string_view path) {
    std::erase_if(state->assets, [path](const auto& entry) {
        const auto& [key, record] = entry;
        // A count of 1 means that only the cache holds the record. One still in use stays, so its
        // holders and later ones go on sharing it. The path has no extension, as in `Asset`.
        return key.first == path && record.use_count() == 1;
    });
}

void Content::ReportProblem(std::string_view file, int line, std::string_view message) {
    const std::string place = line > 0 ? fmt::format("{}:{}", file, line) : std::string(file);
    const std::string problem = fmt::format("content/{}: {}", place, message);
    // A problem is listed and logged once, however often the same content is read. The line is
    // part of the text, so the same fault on two lines counts twice.
    if (std::ranges::find(state->problems, problem) != state->problems.end()) return;
    state->problems.push_back(problem);
    Log::Error(problem);
}

const std::vector<std::string>& Content::Problems() {
    return state->problems;
}

void ContentReader::Report(int line, const std::string& message) {
    Content::ReportProblem(file, line, path.empty() ? message : fmt::format("{}: {}", FieldPath(), message));
}

std::shared_ptr<void>& detail::CachedAsset(const std::string& path, const std::type_info& type) {
    // Creates an empty slot on first request, which tells `Asset` that the record is new. `Asset`
    // fills the slot before reading, so files that refer to each other find the record and do not
    // recurse without end.
    return state->assets[{path, type}];
}

void detail::ReadAsset(const std::string& path, const Field& asset) {
    const std::string file = path + ".json";
    ContentReader reader(file);
    // A fault is reported and not thrown on, so the `Asset` is still made, with what was read
    // before the fault.
    try {
        asset.read(asset.address, Content::ReadJson(file), reader);
    } catch (const JsonError& error) {
        reader.Report(error.line, error.what());
    }
}

} // namespace engine
