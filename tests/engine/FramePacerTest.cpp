/*
 * Feeds a frame pacer with made-up frame times, input and foreground flags, then asks which rate
 * it wants and whether the frame is drawn. The loading flag is static and outlives a pacer, so a
 * test that sets it must clear it again.
 */
#include "engine/FramePacer.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

TEST(FramePacer, RestsInAnUntouchedMenuAndDrawsNothingInTheBackground) {
    constexpr int kUsual = 60;
    FramePacer pacer;
    pacer.BeginFrame(6, false, true);
    EXPECT_EQ(pacer.FrameRate(kUsual, true), FramePacer::kRestingFrameRate);
    // The same six idle seconds do not lower the rate when the second argument is false.
    EXPECT_EQ(pacer.FrameRate(kUsual, false), kUsual) << "a battle moves by itself";
    pacer.BeginFrame(1, true, true);
    EXPECT_EQ(pacer.FrameRate(kUsual, true), kUsual);

    pacer.BeginFrame(0.1f, false, false);
    EXPECT_TRUE(pacer.IsDrawn()) << "a pause panel may still be opening";
    pacer.BeginFrame(2, false, false);
    EXPECT_FALSE(pacer.IsDrawn());
    pacer.BeginFrame(0.1f, false, true);
    EXPECT_TRUE(pacer.IsDrawn());
}

TEST(FramePacer, GlimpsesAtAGameThatLoadsInTheBackgroundAndShowsWhatComesOfIt) {
    FramePacer pacer;
    FramePacer::SetLoading(true);
    pacer.BeginFrame(5, false, false);
    int drawn = 0;
    for (int frame = 0; frame < 300; ++frame) {
        pacer.BeginFrame(0.1f, false, false);
        drawn += pacer.IsDrawn();
    }
    // 300 frames of 0.1 s make 30 s, so about one frame in ten is drawn, roughly one a second.
    EXPECT_THAT(drawn, testing::AllOf(testing::Ge(20), testing::Le(31)))
        << "half a minute in which it may wait for an answer";

    FramePacer::SetLoading(false);
    pacer.BeginFrame(0.1f, false, false);
    pacer.BeginFrame(0.1f, false, false);
    EXPECT_TRUE(pacer.IsDrawn());
}

} // namespace
} // namespace engine
