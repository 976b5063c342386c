#pragma once

#include "platform/Window.h"

namespace platform {

/// An OpenGL ES 3 context that draws into memory and needs no display. It is current for as long as it lives.
class OffscreenContext {
public:
    /// Throws StartupError.
    explicit OffscreenContext(PixelSize size);
    OffscreenContext(const OffscreenContext&) = delete;
    ~OffscreenContext();

    void Resize(PixelSize size);

private:
    void* display = nullptr;
    void* config = nullptr;
    void* context = nullptr;
    void* surface = nullptr;
};

} // namespace platform
