/*
 * Turns batches of meshes and flat shapes into GL calls. A picture starts with Clear; SetView and
 * UploadInstances must come before DrawMeshes, which relies on what they left in the programs and
 * the instance buffer. Ground meshes mark the stencil and DrawShadows uses those marks up, so it
 * has to follow them. Each kind of draw sets the blend, depth, culling and stencil state that it
 * needs and does not restore it, so a new kind must do the same.
 */
#include "engine/render/gl/Device.h"

#include "engine/render/Atlas.h"
#include "engine/render/Texture.h"
#include "engine/render/gl/GpuMesh.h"
#include "engine/render/gl/GpuTexture.h"
#include "engine/render/gl/Shaders.h"
#include "engine/render/model/Mesh.h"
#include "engine/render/model/SurfaceCoat.h"
#include "platform/StartupError.h"

#include <GLES3/gl3.h>

#include <algorithm>

namespace engine::gl {
namespace {

constexpr size_t kKeptSurfaces = 4;
/// The world's stencil is the top bit, the next marks sunlit ground, and the rest count the masks of a draw list.
constexpr GLuint kWorldStencil = 0x80;
constexpr GLuint kGroundStencil = 0x40;
// Six bits count up to 63 nested masks; one more would carry into the ground bit.
constexpr GLuint kMaskStencil = 0x3f;
// One MeshInstance fills eight attribute slots from here, 4 to 11.
constexpr unsigned kFirstInstanceAttribute = 4;

// Set as the constructor's last step, so it stays null if construction throws.
Device* current = nullptr;

// Matches the blend function, which adds the source colour unscaled: red at half alpha, (1, 0, 0,
// 0.5), becomes (0.5, 0, 0, 0.5).
Vec4 Premultiplied(const Color& color) {
    return {color.r * color.a, color.g * color.a, color.b * color.a, color.a};
}

void SetEnabled(GLenum feature, bool on) {
    (on ? glEnable : glDisable)(feature);
}

void SetColorWrite(bool on) {
    glColorMask(on, on, on, on);
}

void UseWorldStencil(StencilUse use) {
    // A mask batch may have left colour writing off.
    SetColorWrite(true);
    SetEnabled(GL_STENCIL_TEST, use != StencilUse::None);
    const bool writes = use == StencilUse::Write;
    // The last argument masks the comparison only, so ground bits and mask counts do not disturb
    // the test for the world's bit.
    glStencilFunc(writes                      ? GL_ALWAYS
                  : use == StencilUse::Inside ? GL_EQUAL
                                              : GL_NOTEQUAL,
                  kWorldStencil, kWorldStencil);
    glStencilOp(GL_KEEP, GL_KEEP, writes ? GL_REPLACE : GL_KEEP);
}

void UseGroundStencil(GLenum test, GLenum change) {
    SetColorWrite(true);
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(test, kGroundStencil, kGroundStencil);
    // Pixels that fail the depth test keep their value, so ground hidden behind something nearer
    // is not marked.
    glStencilOp(GL_KEEP, GL_KEEP, change);
}

void UseMaskStencil(const DrawList::Batch& batch) {
    using Stencil = DrawList::Stencil;
    SetColorWrite(batch.stencil == Stencil::Test);
    glEnable(GL_STENCIL_TEST);
    // A Raise batch at depth 0 turns 0 into 1 under its shape, and a Test batch at depth 1 then
    // draws only there. A batch that lowers at depth 1 turns those pixels back to 0. Comparing the
    // low six bits leaves the world and ground marks out of it.
    glStencilFunc(GL_EQUAL, batch.maskDepth, kMaskStencil);
    const GLenum change = batch.stencil == Stencil::Raise ? GL_INCR : GL_DECR;
    glStencilOp(GL_KEEP, GL_KEEP, batch.stencil == Stencil::Test ? GL_KEEP : change);
}

/// The atlas holds nearly all pictures: without the memory for it, the window would stay black.
void RequireAtlas() {
    // GL can hold several error flags and hands out one per call, so they are drained until none
    // is left.
    while (glGetError() != GL_NO_ERROR) {
        // What went wrong before says nothing about the atlas.
    }
    Atlas::Shared().Gpu();
    if (glGetError() != GL_OUT_OF_MEMORY) return;
    Atlas::Shared().Clear();
    throw platform::StartupError("There is too little graphics memory for the game. Closing other programs may help.");
}

// GLES 3.0 has no draw call that starts at a later instance, so the attributes are aimed at the
// first one's bytes before each draw. They are recorded in the bound vertex array and read from
// the buffer bound at that moment.
void PointAtInstances(size_t first) {
    unsigned location = kFirstInstanceAttribute;
    size_t offset = first * sizeof(MeshInstance);
    const auto addInputs = [&](int count, GLenum type, size_t size) {
        for (int i = 0; i < count; ++i, ++location, offset += size) {
            SetAttribute(location, 4, type, sizeof(MeshInstance), offset);
            glVertexAttribDivisor(location, 1);
        }
    };
    // The counts, types and order here must mirror the layout of MeshInstance: three Vec4, then
    // five Pixel, with no gap between. The offset runs on from one call to the next.
    addInputs(3, GL_FLOAT, sizeof(Vec4));
    addInputs(5, GL_UNSIGNED_BYTE, sizeof(Pixel));
}

} // namespace

Device* Device::Current() {
    return current;
}

Device::Device()
    : sky(shaders::kSkyVertex, shaders::kSkyFragment),
      mesh(shaders::kMeshVertex, shaders::kMeshFragment),
      carvedMesh(shaders::kMeshVertex, shaders::kMeshFragment, "CARVED"),
      coatedMesh(shaders::kMeshVertex, shaders::kMeshFragment, "COATED"),
      flat(shaders::kFlatVertex, shaders::kFlatFragment),
      flatPictures(shaders::kFlatVertex, shaders::kFlatFragment, "PICTURES"),
      flatMask(shaders::kFlatVertex, shaders::kFlatFragment, "MASK") {
    using Vertex = DrawList::Vertex;
    // Comes before any buffer is generated: the destructor does not run for a constructor that
    // throws, so buffers made earlier would leak.
    RequireAtlas();
    info.name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &info.maxTextureSize);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_DITHER);

    for (unsigned* buffer : {&flatVertices, &flatIndices, &instanceBuffer})
        glGenBuffers(1, buffer);
    glGenVertexArrays(1, &flatArray);
    glBindVertexArray(flatArray);
    glBindBuffer(GL_ARRAY_BUFFER, flatVertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, flatIndices);
    SetAttribute(0, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, position));
    SetAttribute(1, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, uv));
    SetAttribute(2, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, color));
    SetAttribute(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, outlineColor));
    SetAttribute(4, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, style));
    SetAttribute(5, 1, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, layer));
    current = this;
}

Device::~Device() {
    current = nullptr;
    glDeleteVertexArrays(1, &flatArray);
    for (const unsigned* buffer : {&flatVertices, &flatIndices, &instanceBuffer})
        glDeleteBuffers(1, buffer);
}

Surface& Device::SurfaceFor(Vec2i size, bool antialiased) {
    const auto found =
        std::ranges::find_if(surfaces, [&](const auto& kept) { return kept->Matches(size.x, size.y, antialiased); });
    if (found != surfaces.end()) {
        // Moves the surface found to the end, so the front is the one unused for longest. From A B
        // C D, asking for B gives A C D B, and asking for a new E then drops A. A returned
        // reference can therefore die once four other measures have been asked for.
        std::rotate(found, found + 1, surfaces.end());
    } else {
        if (surfaces.size() == kKeptSurfaces) surfaces.erase(surfaces.begin());
        surfaces.push_back(std::make_unique<Surface>(size.x, size.y, antialiased));
    }
    return *surfaces.back();
}

void Device::Clear(const Color& top, const Color& bottom) {
    const Vec4 color = Premultiplied(top);
    // Also turns colour writing back on. Like the depth mask below, it governs glClear as well as
    // drawing, and an earlier draw may have left either off.
    UseWorldStencil(StencilUse::None);
    glDepthMask(GL_TRUE);
    glClearColor(color.x, color.y, color.z, color.w);
    // With two colours the gradient supplies the colour, so only depth and stencil are cleared.
    glClear((top == bottom ? GL_COLOR_BUFFER_BIT : 0) | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    if (top == bottom) return;

    for (GLenum feature : {GL_BLEND, GL_DEPTH_TEST, GL_CULL_FACE})
        glDisable(feature);
    sky.Use();
    sky.Set("top", color);
    sky.Set("bottom", Premultiplied(bottom));
    glBindVertexArray(0);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    // A strip of four vertices makes two triangles, which count as six indices.
    Count(6);
}

void Device::SetView(const View& view) {
    const Vec3 toLight = view.ToLight();
    // Uniforms belong to a program, so all three mesh programs need the view, whichever of them
    // the batches turn out to use.
    for (const Program* program : {&mesh, &carvedMesh, &coatedMesh}) {
        program->Use();
        program->Set("viewProjection", view.ViewProjection());
        program->Set("toLight", Vec4(toLight, 0));
        program->Set("toGlint", Vec4(glm::normalize(toLight + view.up * 0.5f - view.forward * 0.4f), 0));
        program->Set("lightColor", Premultiplied(view.lightColor));
        program->Set("shadeColor", Premultiplied(view.shadeColor));
    }
}

void Device::UploadInstances(std::span<const MeshInstance> instances) {
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    glBufferData(GL_ARRAY_BUFFER, instances.size_bytes(), instances.data(), GL_STREAM_DRAW);
}

void Device::UseMeshProgram(const MeshBatch& batch) {
    // Carving wins over a coat when a batch has both.
    if (!batch.carved) return batch.coat ? UseCoat(*batch.coat) : mesh.Use();
    const Mesh& shape = *batch.mesh;
    carvedMesh.Use();
    // Passes the lowest point and the height; the floor of 1e-4 keeps the height above zero for a
    // flat mesh.
    carvedMesh.Set("heightRange", Vec4(shape.Min().y, std::max(shape.Max().y - shape.Min().y, 1e-4f), 0, 0));
}

void Device::UseCoat(const SurfaceCoat& coat) {
    constexpr const char* kPictures[SurfaceCoat::kLayers] = {"coat0", "coat1", "coat2"};
    coatedMesh.Use();
    Mat4 colors(0);
    // The first three parts hold the layers' tiling, and the fourth says whether the coat is laid
    // out in world space.
    Vec4 mapping(0, 0, 0, coat.GetSpace() == SurfaceCoat::Space::World ? 1 : 0);
    for (int layer = 0; layer < std::ssize(kPictures); ++layer) {
        glActiveTexture(GL_TEXTURE0 + layer);
        coat.Gpu(layer).Bind();
        coatedMesh.Set(kPictures[layer], layer);
        colors[layer] = Premultiplied(coat.Layers()[layer].color);
        mapping[layer] = coat.Layers()[layer].tiling;
    }
    // Other draws bind their picture without choosing a unit, so the first must be active again.
    glActiveTexture(GL_TEXTURE0);
    coatedMesh.Set("coatColors", colors);
    coatedMesh.Set("coatMapping", mapping);
}

void Device::DrawMeshes(const MeshBatch& batch, size_t firstInstance, size_t count) {
    const Mesh& shape = *batch.mesh;
    UseMeshProgram(batch);
    SetEnabled(GL_BLEND, batch.blended);
    SetEnabled(GL_DEPTH_TEST, !batch.order.onTop);
    glDepthMask(batch.writesDepth);
    glEnable(GL_CULL_FACE);
    // Front faces run clockwise; mirroring reverses the winding, and without the switch culling
    // would remove the wrong side.
    glFrontFace(batch.mirrored ? GL_CCW : GL_CW);
    batch.ground ? UseGroundStencil(GL_ALWAYS, GL_REPLACE) : UseWorldStencil(batch.order.stencil);

    shape.Gpu().Bind();
    // Bound after the mesh, because the attribute pointers take whichever array buffer is current.
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    PointAtInstances(firstInstance);
    // The faces must cover all of the ink but its rim, which a faded solid does too.
    const bool isInked = batch.writesDepth && !batch.carved && !batch.order.onTop;
    // The ink's indices follow the solid's in one buffer, so a larger count draws both: 300 and
    // 120 make 420 with ink, 300 without.
    const size_t indices = shape.Indices().size() + (isInked ? shape.GetInk().indices.size() : 0);
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(indices), GL_UNSIGNED_INT, nullptr,
                            static_cast<GLsizei>(count));
    Count(indices * count);
}

void Device::UploadFlat(const DrawList& list) {
    // The element buffer binding is part of the vertex array, so this must come first for the
    // index upload to reach flatIndices.
    glBindVertexArray(flatArray);
    glBindBuffer(GL_ARRAY_BUFFER, flatVertices);
    glBufferData(GL_ARRAY_BUFFER, std::span(list.Vertices()).size_bytes(), list.Vertices().data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::span(list.Indices()).size_bytes(), list.Indices().data(),
                 GL_STREAM_DRAW);
    glEnable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
}

void Device::DrawFlat(const DrawList& list, const Mat4& viewProjection, const DrawOrder& order) {
    if (list.Indices().empty()) return;
    UploadFlat(list);
    SetEnabled(GL_DEPTH_TEST, !order.onTop);

    // A single styled vertex sends the whole list's visible batches to the fuller program.
    const bool onlyPictures = std::ranges::all_of(list.Vertices(), [](const auto& v) { return v.style == Pixel{}; });
    for (const DrawList::Batch& batch : list.Batches()) {
        if (batch.indexCount == 0) continue;
        const bool shapesMask = batch.stencil != DrawList::Stencil::Test;
        const bool shapesStencil = shapesMask || order.stencil == StencilUse::Write;
        const Program& program = shapesStencil ? flatMask : onlyPictures ? flatPictures : flat;
        program.Use();
        program.Set("viewProjection", viewProjection);
        // A batch that shapes a mask or lies inside one follows the mask count, and the order's
        // own stencil use is then left aside.
        shapesMask || batch.maskDepth > 0 ? UseMaskStencil(batch) : UseWorldStencil(order.stencil);
        DrawFlatBatch(batch);
    }
}

void Device::DrawShadows(const DrawList& list, const Mat4& viewProjection) {
    if (list.Indices().empty()) return;
    UploadFlat(list);
    glDisable(GL_DEPTH_TEST);
    // The first fragment on a marked pixel passes and clears the mark, so overlapping shadows do
    // not darken it twice. A second call would find only the ground that the first left untouched.
    UseGroundStencil(GL_EQUAL, GL_ZERO);
    flatPictures.Use();
    flatPictures.Set("viewProjection", viewProjection);
    for (const DrawList::Batch& batch : list.Batches())
        if (batch.indexCount > 0) DrawFlatBatch(batch);
}

void Device::DrawFlatBatch(const DrawList::Batch& batch) {
    (batch.texture ? batch.texture->Gpu() : Atlas::Shared().Gpu()).Bind();
    // With an index buffer bound, the pointer argument is a byte offset: first index 6 becomes 24.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(batch.firstIndex * sizeof(uint32_t)));
    Count(batch.indexCount);
}

void Device::Finish() {
    glFinish();
}

// Callers multiply by the instances first, so 300 indices drawn 10 times add one call and 1000
// triangles.
void Device::Count(size_t indices) {
    ++stats.drawCalls;
    stats.triangles += static_cast<int>(indices / 3);
}

} // namespace engine::gl
