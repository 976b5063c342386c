/*
 * Wraps a 2D array texture of 8-bit RGBA texels. The constructor fixes its size, levels and layers
 * for good; Upload then fills a rectangle of one level and layer at a time, and SetSampling may
 * change filters and wrapping later. Each of these binds the texture first and leaves it bound to
 * the active unit.
 */
#include "engine/render/gl/GpuTexture.h"

#include "engine/render/Bitmap.h"

#include <GLES3/gl3.h>

namespace engine::gl {

GpuTexture::GpuTexture(int width, int height, int levels, int layers) : levels(levels) {
    glGenTextures(1, &id);
    Bind();
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, levels, GL_RGBA8, width, height, layers);
    SetSampling(true, false);
}

GpuTexture::~GpuTexture() {
    if (!IsStale()) glDeleteTextures(1, &id);
}

void GpuTexture::Upload(const Bitmap& pixels, int x, int y, int level, int layer) {
    Bind();
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, x, y, layer, pixels.Width(), pixels.Height(), 1, GL_RGBA,
                    GL_UNSIGNED_BYTE, pixels.Data());
}

void GpuTexture::SetSampling(bool smooth, bool repeat) {
    const GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
    const GLint wrap = repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    Bind();
    // With mipmaps `smooth` has no say in shrinking; it then affects enlarging alone.
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_NEAREST : filter);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, wrap);
}

void GpuTexture::Bind() const {
    glBindTexture(GL_TEXTURE_2D_ARRAY, id);
}

} // namespace engine::gl
