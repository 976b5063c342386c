#include "engine/render/gl/GpuTexture.h"

#include "engine/render/Bitmap.h"

#include <GLES3/gl3.h>

namespace engine::gl {

GpuTexture::GpuTexture(int width, int height, int levels) : levels(levels) {
    glGenTextures(1, &id);
    Bind();
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, width, height);
    SetSampling(true, false);
}

GpuTexture::~GpuTexture() {
    if (!IsStale()) glDeleteTextures(1, &id);
}

void GpuTexture::Upload(const Bitmap& pixels, int x, int y, int level) {
    Bind();
    glTexSubImage2D(GL_TEXTURE_2D, level, x, y, pixels.Width(), pixels.Height(), GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels.Data());
}

void GpuTexture::SetSampling(bool smooth, bool repeat) {
    const GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
    const GLint wrap = repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    Bind();
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_NEAREST : filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

void GpuTexture::Bind() const {
    glBindTexture(GL_TEXTURE_2D, id);
}

} // namespace engine::gl
