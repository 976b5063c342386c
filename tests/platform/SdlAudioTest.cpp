/*
 * Checks that a voice handle from the desktop audio output stays tied to its own voice, and that
 * playing without a usable device or file yields kNoVoice.
 */
#include "platform/desktop/SdlAudio.h"

#include "engine/assets/Content.h"

#include <gtest/gtest.h>

namespace platform {
namespace {

std::string BakedSound() {
    return engine::Content::BakedFolder() / "sounds" / "StandardBtn.ogg";
}

TEST(DesktopAudio, AnEndedVoiceIsNotMistakenForTheNextOnItsChannel) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    SdlAudio audio;
    const auto first = audio.Play(BakedSound(), 1, true);
    ASSERT_TRUE(audio.IsActive(first));
    audio.SetPaused(first, true);
    EXPECT_TRUE(audio.IsActive(first));
    audio.Stop(first);

    const auto second = audio.Play(BakedSound(), 1, true);
    // Stopping through the ended handle again must not silence the second voice, even if that one
    // now plays on the same channel.
    audio.Stop(first);
    EXPECT_FALSE(audio.IsActive(first));
    EXPECT_TRUE(audio.IsActive(second));
    EXPECT_EQ(audio.Play("missing.ogg", 1, false), AudioOut::kNoVoice);
}

TEST(DesktopAudio, WithNoDeviceNothingPlays) {
    setenv("SDL_AUDIODRIVER", "none", 1);
    SdlAudio audio;
    EXPECT_EQ(audio.Play(BakedSound(), 1, false), AudioOut::kNoVoice);
    EXPECT_FALSE(audio.IsActive(AudioOut::kNoVoice));
}

} // namespace
} // namespace platform
