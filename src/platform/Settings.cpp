#include "platform/Settings.h"

#include "platform/Files.h"
#include "platform/StartupError.h"
#include "platform/common/AsciiCase.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <nlohmann/json.hpp>

namespace platform {
namespace {

constexpr auto kFileName = "settings.json";

void Merge(const nlohmann::json& object, const std::string& path, std::map<std::string, std::string>& into) {
    // The parser's own message would quote the file, passwords included.
    if (!object.is_object()) throw StartupError(path + " is not a JSON object.");
    for (const auto& [name, value] : object.items()) {
        if (!value.is_string()) throw StartupError(path + ": the value of \"" + name + "\" is not a text.");
        into[name] = value.get<std::string>();
    }
}

std::string VariableName(const std::string& name) {
    std::string variable = "BASTIONFALL_" + AsciiUpper(name);
    std::ranges::replace(variable, '.', '_');
    std::ranges::replace(variable, '-', '_');
    return variable;
}

} // namespace

Settings::Settings(const std::string& defaultsPath, const Files& files, bool useEnvironment)
    : useEnvironment(useEnvironment) {
    if (std::ifstream defaults(defaultsPath); defaults) {
        Merge(nlohmann::json::parse(defaults, nullptr, false), defaultsPath, fromFiles);
    }
    if (const auto text = files.Read(kFileName)) {
        Merge(nlohmann::json::parse(*text, nullptr, false), files.PathOf(kFileName), fromFiles);
    }
}

std::string Settings::Get(const std::string& name) const {
    if (const auto found = overrides.find(name); found != overrides.end()) return found->second;
    if (useEnvironment) {
        if (const char* value = std::getenv(VariableName(name).c_str())) return value;
    }
    const auto found = fromFiles.find(name);
    return found == fromFiles.end() ? std::string() : found->second;
}

void Settings::Set(const std::string& name, std::string value) {
    overrides[name] = std::move(value);
}

} // namespace platform
