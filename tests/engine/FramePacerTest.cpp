#include "engine/FramePacer.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(FramePacer, RestsInAnUntouchedMenuAndDrawsNothingInTheBackground) {
    constexpr int kUsual = 60;
    FramePacer pacer;
    pacer.BeginFrame(6, false, true);
    EXPECT_EQ(pacer.FrameRate(kUsual, true), FramePacer::kRestingFrameRate);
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

} // namespace
} // namespace engine
