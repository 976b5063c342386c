/*
 * Checks how the desktop device derives language and country from the locale environment
 * variables, running one table of settings through DescribeDesktop.
 */
#include "platform/desktop/DesktopDevice.h"

#include "platform/common/FolderFiles.h"
#include "platform/desktop/SdlWindow.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>

namespace platform {
namespace {

TEST(DesktopDevice, SpeaksTheLanguageOfTheSystemsOwnPrograms) {
    // SDL reads the driver name when video starts, so this has to precede the window. The
    // offscreen driver needs no display.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const SdlWindow window("", {270, 480});
    const support::TempFolder folder;
    FolderFiles files(folder.Path(), FolderFiles::Durability::Cached);

    using Variables = std::map<std::string, std::string>;
    // LC_ALL beats LC_MESSAGES, which beats LANG, and an empty value counts as unset. LANGUAGE
    // replaces only the language, hence "de US", and is ignored under the C locale. A trailing
    // space in the expected text means no country.
    const std::pair<Variables, std::string> cases[] = {
        {{{"LANG", "de_AT.UTF-8@euro"}}, "de AT"},
        {{{"LC_ALL", "de_DE"}, {"LC_MESSAGES", "fr_FR"}, {"LANG", "en_US"}}, "de DE"},
        {{{"LC_ALL", ""}, {"LC_MESSAGES", "fr"}, {"LANG", "en_US"}}, "fr "},
        {{{"LANG", "en_US.UTF-8"}, {"LANGUAGE", "de_AT:de:en"}}, "de US"},
        {{{"LANG", "C.UTF-8"}, {"LANGUAGE", "de"}}, "en "},
        {{}, "en "},
    };
    for (const auto& [variables, expected] : cases) {
        // Clears what the host or the previous row set, since a leftover LC_ALL would override the
        // next row.
        for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG", "LANGUAGE"})
            unsetenv(name);
        for (const auto& [name, value] : variables)
            setenv(name.c_str(), value.c_str(), 1);
        const DeviceInfo device = DescribeDesktop(files);
        EXPECT_EQ(device.language + " " + device.localeCountry, expected);
    }
}

} // namespace
} // namespace platform
