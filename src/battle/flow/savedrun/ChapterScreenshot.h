#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace battle {

/// The picture of the battlefield that goes with an unfinished run.
class ChapterScreenshot {
public:
    static constexpr const char* fileName = "LastChapter.png";

    static std::string imagePass();
    /// For the loading view: the first picture sets up its surface and shaders, which takes longer than a frame may.
    static void Prepare();
    /// At the end of this frame; the worker writes it. A failure is logged, and leaves the older picture.
    static void CaptureScreenshot();
    /// Empty when it is missing or unreadable.
    static Sprite LoadedSprite();
};

} // namespace battle
