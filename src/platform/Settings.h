#pragma once

#include <map>
#include <string>

namespace platform {

class Files;

/// Keys, passwords and addresses, which do not belong in the source. Their values must never be logged.
/// "backend.url" is looked for in the environment variable BASTIONFALL_BACKEND_URL, then in settings.json in the
/// data folder, then among the shipped defaults. Both files are flat JSON objects of texts.
class Settings {
public:
    /// Throws StartupError if one of the files is there but is not such an object.
    Settings(const std::string& defaultsPath, const Files& files, bool useEnvironment);

    /// Empty when the setting has no value.
    std::string Get(const std::string& name) const;
    /// Overrides a setting for this run.
    void Set(const std::string& name, std::string value);

private:
    std::map<std::string, std::string> fromFiles;
    std::map<std::string, std::string> overrides;
    bool useEnvironment;
};

} // namespace platform
