/*
 * Copies a mesh to the device as one vertex buffer and one index buffer, under a vertex array that
 * remembers their layout. The constructor joins the mesh's own triangles with its ink before
 * uploading, so one Bind brings back the geometry of both.
 */
#include "engine/render/gl/GpuMesh.h"

#include "engine/render/model/Mesh.h"

#include <GLES3/gl3.h>

namespace engine::gl {

GpuMesh::GpuMesh(const Mesh& mesh) {
    using Vertex = Mesh::Vertex;
    // The ink comes last, so that a draw call can stop short of it.
    std::vector<Vertex> vertices = mesh.Vertices();
    std::vector<uint32_t> indices = mesh.Indices();
    // Must run before the ink's vertices are appended, while the size is still the mesh's own
    // count: after 24 vertices, ink index 2 becomes 26.
    for (uint32_t index : mesh.GetInk().indices)
        indices.push_back(static_cast<uint32_t>(vertices.size()) + index);
    vertices.insert(vertices.end(), mesh.GetInk().vertices.begin(), mesh.GetInk().vertices.end());

    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(2, buffers);
    Bind();
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, std::span(vertices).size_bytes(), vertices.data(), GL_STATIC_DRAW);
    // The vertex array records this binding, so it has to be bound by now.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::span(indices).size_bytes(), indices.data(), GL_STATIC_DRAW);
    SetAttribute(0, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, position));
    SetAttribute(1, 4, GL_BYTE, sizeof(Vertex), offsetof(Vertex, normal));
    SetAttribute(2, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, color));
    SetAttribute(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, surface));
}

GpuMesh::~GpuMesh() {
    // The old context took its objects with it, and the same names may now belong to newer ones.
    if (IsStale()) return;
    glDeleteVertexArrays(1, &vertexArray);
    glDeleteBuffers(2, buffers);
}

void GpuMesh::Bind() const {
    glBindVertexArray(vertexArray);
}

void SetAttribute(unsigned location, int count, unsigned type, size_t stride, size_t offset) {
    glEnableVertexAttribArray(location);
    glVertexAttribPointer(location, count, type, type != GL_FLOAT, static_cast<GLsizei>(stride),
                          reinterpret_cast<const void*>(offset));
}

} // namespace engine::gl
