/*
 * Stores JSON values as indented text files in the device's data folder and reads them back. Both
 * loaders go through `Read`, which turns a missing file into a warning and an empty result.
 */
#include "data/files/CustomJson.h"

#include "foundation/logging/BetterDebug.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace data::CustomJson {
namespace {

constexpr Color kSuccessColor = Color::Green();

std::string WithExtension(const std::string& fileName) {
    return fileName + ".json";
}

// The description only words the warning. Text that is present but malformed is not treated as
// missing: the parse error goes on to the caller.
std::optional<Json> Read(const std::string& fileName, std::string_view description) {
    const platform::Files& files = *Device().files;
    if (const std::optional<std::string> text = files.Read(WithExtension(fileName))) return Json::Parse(*text);
    Log::Warning(fmt::format("[CustomJson] {} not found: '{}'.", description, files.PathOf(WithExtension(fileName))));
    return std::nullopt;
}

} // namespace

void SaveJson(const Json& data, const std::string& fileName) {
    Device().files->Replace(WithExtension(fileName), data.Dump(true));
}

std::optional<Json> LoadJson(const std::string& fileName) {
    std::optional<Json> data = Read(fileName, "File");
    if (data) BetterDebug::Log(fmt::format("data {} loaded", fileName), kSuccessColor);
    return data;
}

std::optional<Json> LoadAndDeleteJson(const std::string& fileName) {
    std::optional<Json> data = Read(fileName, "Legacy file");
    if (!data) return std::nullopt;
    // Deleting comes after a successful parse, so a file that fails to parse stays on disk.
    Device().files->Delete(WithExtension(fileName));
    BetterDebug::Log(fmt::format("old data named {} loaded and deleted!", fileName), kSuccessColor);
    return data;
}

} // namespace data::CustomJson
