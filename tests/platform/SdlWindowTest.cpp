/*
 * Checks that the screen saver stays enabled for a new window, and also when staying awake is
 * requested while the window is hidden.
 */
#include "platform/desktop/SdlWindow.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

namespace platform {
namespace {

TEST(DesktopWindow, LetsTheScreenSleepUnlessAskedNotToAndInFront) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    SdlWindow window("", {270, 480});
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());

    SDL_HideWindow(SDL_GL_GetCurrentWindow());
    window.SetKeepAwake(true);
    window.PollEvents();
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
}

} // namespace
} // namespace platform
