#include "platform/headless/OffscreenContext.h"

#include "platform/StartupError.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>

namespace platform {
namespace {

void Require(bool succeeded) {
    if (!succeeded) throw StartupError("OpenGL ES 3 is not available for drawing offscreen.");
}

EGLDisplay OpenDisplay() {
    EGLDisplay display = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (eglInitialize(display, nullptr, nullptr)) return display;
    display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
    Require(eglInitialize(display, nullptr, nullptr));
    return display;
}

} // namespace

OffscreenContext::OffscreenContext(PixelSize size) : display(OpenDisplay()) {
    // clang-format off
    constexpr EGLint kWanted[] = {
        EGL_SURFACE_TYPE, EGL_PBUFFER_BIT,
        EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT,
        EGL_BUFFER_SIZE, 32,
        EGL_ALPHA_SIZE, 8,
        EGL_DEPTH_SIZE, 24,
        EGL_STENCIL_SIZE, 8,
        EGL_NONE};
    // clang-format on
    EGLint count = 0;
    Require(eglBindAPI(EGL_OPENGL_ES_API) && eglChooseConfig(display, kWanted, &config, 1, &count) && count > 0);
    constexpr EGLint kVersion[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    context = eglCreateContext(display, config, EGL_NO_CONTEXT, kVersion);
    Require(context != EGL_NO_CONTEXT);
    Resize(size);
}

OffscreenContext::~OffscreenContext() {
    eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    eglDestroySurface(display, surface);
    eglDestroyContext(display, context);
}

void OffscreenContext::Resize(PixelSize size) {
    const EGLint attributes[] = {EGL_WIDTH, size.width, EGL_HEIGHT, size.height, EGL_NONE};
    EGLSurface resized = eglCreatePbufferSurface(display, config, attributes);
    Require(resized != EGL_NO_SURFACE && eglMakeCurrent(display, resized, resized, context));
    if (surface) eglDestroySurface(display, surface);
    surface = resized;
}

} // namespace platform
