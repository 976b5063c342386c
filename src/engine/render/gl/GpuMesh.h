#pragma once

#include "engine/render/gl/GpuObject.h"

#include <cstddef>

namespace engine {
class Mesh;
}

namespace engine::gl {

/// A mesh's vertices and indices on the device.
class GpuMesh : public GpuObject {
public:
    explicit GpuMesh(const Mesh& mesh);
    ~GpuMesh();

    void Bind() const;

private:
    unsigned vertexArray = 0;
    unsigned buffers[2] = {};
};

/// Feeds a shader input from the bound array buffer: floats, or four bytes read as fractions.
void SetAttribute(unsigned location, int count, unsigned type, size_t stride, size_t offset);

} // namespace engine::gl
