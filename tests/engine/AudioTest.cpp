/*
 * Drives the engine's audio layer against an output that makes no noise and reads back what
 * reached it: volume, pause state, number of voices and how often a sound was played. Tests start
 * an instance from one of two shared events, let time pass, and compare what the handle says with
 * what the output holds.
 */
#include "engine/audio/AudioEngine.h"
#include "platform/headless/SilentAudio.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

using platform::SilentAudio;

class Sound : public support::EngineTest {
protected:
    static SoundInstance Play(const SoundEvent& event) {
        SoundInstance instance = Audio().CreateInstance(event);
        instance.Start();
        return instance;
    }
    SilentAudio& Out() { return SilentAudio::Of(Device()); }
    // Needs a running voice: with none, begin() is end() and must not be dereferenced. With
    // several it yields just the first.
    const SilentAudio::Playing& OnlyVoice() { return Out().Voices().begin()->second; }

    const SoundEvent shot{.sound = "shot", .maxVoices = 2};
    const SoundEvent tune{.sound = "tune", .bus = std::string(kMusicBus), .volume = 0.5f, .loop = true};
};

TEST_F(Sound, AReleasedInstanceIsValidUntilItEndsAndAPauseHoldsIt) {
    SoundInstance instance = Play(shot);
    instance.Release();
    instance.SetPaused(true);
    Wait(2);
    EXPECT_TRUE(instance.IsValid());
    instance.SetPaused(false);
    Wait(2);
    EXPECT_FALSE(instance.IsValid());
    // The handle is dead by now, so this call must not reach the output, whose count stays at the
    // one earlier play.
    instance.Start();
    EXPECT_EQ(Out().TimesPlayed("shot"), 1);
}

TEST_F(Sound, AMutedBusRunsOnUnheardAndTheBackgroundHoldsEverything) {
    SoundInstance music = Play(tune);
    music.SetVolume(0.5f);
    Audio().SetBusMuted(kSfxBus, true);
    // The event's 0.5 times the instance's 0.5; muting the other bus leaves it alone.
    EXPECT_EQ(OnlyVoice().volume, 0.25f);
    Audio().SetBusMuted(kMusicBus, true);
    EXPECT_EQ(OnlyVoice().volume, 0);
    Audio().SetBusMuted(kMusicBus, false);
    EXPECT_EQ(OnlyVoice().volume, 0.25f);

    Application::SetFocused(false);
    EXPECT_TRUE(OnlyVoice().paused);
    Application::SetFocused(true);
    EXPECT_FALSE(OnlyVoice().paused);
    EXPECT_EQ(Out().TimesPlayed("tune"), 1);
}

TEST_F(Sound, ALoopFadesOutWhenItIsStoppedOrAbandoned) {
    SoundInstance music = Play(tune);
    music.Stop(StopMode::AllowFadeOut);
    Wait(0.1);
    // Half of the event's 0.5 after 0.1 s, so the fade is about midway; 0.3 s after the stop it is
    // over.
    EXPECT_NEAR(OnlyVoice().volume, 0.25f, 0.01f);
    Wait(0.2);
    EXPECT_FALSE(music.IsPlaying());

    music.Start();
    Wait(2);
    EXPECT_EQ(OnlyVoice().volume, 0.5f);
    music.ClearHandle();
    Wait(0.3);
    EXPECT_TRUE(Out().Voices().empty());
}

TEST_F(Sound, VoicesAreLimitedAtTheCostOfTheOldestEffectAndNeverOfTheMusic) {
    const SoundInstance music = Play(tune);
    const SoundInstance first = Play(shot);
    EXPECT_FALSE(Play(shot).IsPlaying()) << "a second shot in the same instant is dropped";
    for (int i = 0; i < 2; ++i) {
        Wait(0.05);
        Play(shot);
    }
    EXPECT_FALSE(first.IsPlaying());
    // Two shots, the most the event allows, plus the music.
    EXPECT_EQ(Out().Voices().size(), 3u);

    // Every effect has its own name, so the limit of a single sound plays no part and the music,
    // the oldest voice, is put to the test.
    for (int i = 0; i < 40; ++i)
        EXPECT_TRUE(Play({.sound = "effect" + std::to_string(i)}).IsPlaying());
    EXPECT_TRUE(music.IsPlaying());
}

TEST_F(Sound, AHandleThatOutlivesTheEngineIsHarmless) {
    SoundInstance music = Play(tune);
    Restart();
    music.Start();
    music.Stop(StopMode::Immediate);
    EXPECT_FALSE(music.IsValid());
}

} // namespace
} // namespace engine
