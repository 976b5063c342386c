#pragma once

#include <filesystem>

namespace support {

/// A fresh folder that is removed with this object.
class TempFolder {
public:
    TempFolder();
    TempFolder(const TempFolder&) = delete;
    ~TempFolder();

    const std::filesystem::path& Path() const { return path; }

private:
    std::filesystem::path path;
};

} // namespace support
