/*
 * Creates a uniquely named folder under the system's temporary path and deletes it with its
 * contents.
 */
#include "support/TempFolder.h"

#include <cstdlib>

namespace support {

TempFolder::TempFolder() {
    std::string pattern = (std::filesystem::temp_directory_path() / "bastionfall-XXXXXX").string();
    // `mkdtemp` writes the final name into `pattern` itself.
    if (!mkdtemp(pattern.data())) throw std::runtime_error("cannot make a temporary folder");
    path = pattern;
}

TempFolder::~TempFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

} // namespace support
