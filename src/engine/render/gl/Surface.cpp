/*
 * Owns an offscreen framebuffer to draw in and, when antialiased, a second single-sampled one to
 * read from. CopyToWindow, CopyTo and Read each call Resolve first, which leaves the finished
 * picture bound for reading. They change the framebuffer bindings, so Bind is needed again before
 * more is drawn into it.
 */
#include "engine/render/gl/Surface.h"

#include "engine/render/gl/GpuTexture.h"

#include <GLES3/gl3.h>

namespace engine::gl {
namespace {

constexpr int kSamples = 4;

// Attaches to whichever framebuffer is bound, so that must already be the intended one; 0 samples
// gives plain storage.
GLuint AttachRenderbuffer(GLenum attachment, GLenum format, int samples, int width, int height) {
    GLuint buffer = 0;
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
    return buffer;
}

} // namespace

Surface::Surface(int width, int height, bool antialiased) : width(width), height(height), antialiased(antialiased) {
    const int samples = antialiased ? kSamples : 0;
    drawn = CreateFramebuffer(samples);
    // Has to come before `resolved` is made, because that binds another framebuffer.
    depthStencil = AttachRenderbuffer(GL_DEPTH_STENCIL_ATTACHMENT, GL_DEPTH24_STENCIL8, samples, width, height);
    if (antialiased) resolved = CreateFramebuffer(0);
}

Surface::~Surface() {
    if (IsStale()) return;
    // Without antialiasing the `resolved` names are 0, which the delete calls ignore.
    const GLuint framebuffers[] = {drawn.id, resolved.id};
    const GLuint renderbuffers[] = {drawn.color, resolved.color, depthStencil};
    glDeleteFramebuffers(2, framebuffers);
    glDeleteRenderbuffers(3, renderbuffers);
}

bool Surface::Matches(int otherWidth, int otherHeight, bool otherAntialiased) const {
    return width == otherWidth && height == otherHeight && antialiased == otherAntialiased;
}

void Surface::Bind() const {
    glBindFramebuffer(GL_FRAMEBUFFER, drawn.id);
    glViewport(0, 0, width, height);
}

void Surface::CopyToWindow(int windowWidth, int windowHeight) const {
    Resolve();
    // Has to follow Resolve, which may have set the draw target to `resolved`.
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    const bool sameSize = windowWidth == width && windowHeight == height;
    glBlitFramebuffer(0, 0, width, height, 0, 0, windowWidth, windowHeight, GL_COLOR_BUFFER_BIT,
                      sameSize ? GL_NEAREST : GL_LINEAR);
}

void Surface::CopyTo(const GpuTexture& texture) const {
    Resolve();
    texture.Bind();
    glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, 0, 0, 0, width, height);
}

Bitmap Surface::Read() const {
    Resolve();
    Bitmap pixels(width, height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.Data());
    pixels.UnpremultiplyAlpha();
    return pixels;
}

Surface::Framebuffer Surface::CreateFramebuffer(int samples) const {
    Framebuffer framebuffer;
    glGenFramebuffers(1, &framebuffer.id);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.id);
    framebuffer.color = AttachRenderbuffer(GL_COLOR_ATTACHMENT0, GL_RGBA8, samples, width, height);
    return framebuffer;
}

void Surface::Resolve() const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, drawn.id);
    if (!antialiased) return;
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, resolved.id);
    // Multisampled pixels cannot be read directly. The two rectangles are equal, as OpenGL ES
    // demands when it resolves samples, so any change of size is left to a second copy.
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, resolved.id);
}

} // namespace engine::gl
