#pragma once

#include "engine/core/Fields.h"

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// The packaged files. Paths are relative to the content folder, with forward slashes.
class Content {
public:
    static void SetFolders(std::filesystem::path authored, std::filesystem::path baked);
    static const std::filesystem::path& Folder();
    /// What the build made from the content: pictures and sounds.
    static const std::filesystem::path& BakedFolder();

    static bool Exists(std::string_view path);
    static std::optional<std::string> Read(std::string_view path);
    /// The files below a folder, sorted, each relative to it and without the extension.
    static std::vector<std::string> List(std::string_view folder, std::string_view extension);
    /// A null value, and a reported problem, when the file is missing or broken.
    static Json ReadJson(std::string_view path);
    /// Adds a file that exists only in memory, for this run. Tests author their fixtures so.
    static void Provide(std::string path, std::string text);
    /// Frees the record read from "<path>.json", unless an `Asset` still holds it; it is read again when next asked
    /// for.
    static void Unload(std::string_view path);

    /// Logs a fault in an authored file as an error, once.
    static void ReportProblem(std::string_view file, int line, std::string_view message);
    static const std::vector<std::string>& Problems();
};

/// Reads an authored file's values: a fault is reported with file, line and field, and reading goes on.
class ContentReader : public FieldReader {
public:
    explicit ContentReader(std::string_view file) : FieldReader(JsonForm::Content), file(file) {}
    void Report(int line, const std::string& message) override;

protected:
    std::string_view file;
};

} // namespace engine
