#pragma once

#include "engine/render/Renderer.h"
#include "engine/render/gl/Program.h"
#include "engine/render/gl/Surface.h"
#include "engine/render/world/WorldPass.h"

#include <memory>
#include <span>

namespace engine::gl {

/// The few kinds of draw call that the game needs, and the shaders and buffers behind them.
class Device {
public:
    /// Null while the renderer is not running.
    static Device* Current();

    Device();
    ~Device();

    const GraphicsDeviceInfo& Info() const { return info; }
    /// A surface to draw into, kept for the next call with the same measures.
    Surface& SurfaceFor(Vec2i size, bool antialiased);

    /// Starts a picture: a vertical gradient, with nothing in depth or stencil.
    void Clear(const Color& top, const Color& bottom);
    void SetView(const View& view);
    void UploadInstances(std::span<const MeshInstance> instances);
    void DrawMeshes(const MeshBatch& batch, size_t firstInstance, size_t count);
    void DrawFlat(const DrawList& list, const Mat4& viewProjection, const DrawOrder& order);
    /// Paints the list on the ground that is in view, and no pixel of it twice.
    void DrawShadows(const DrawList& list, const Mat4& viewProjection);
    void Finish();

    FrameStats stats;

private:
    void UseMeshProgram(const MeshBatch& batch);
    void UseCoat(const SurfaceCoat& coat);
    void UploadFlat(const DrawList& list);
    void DrawFlatBatch(const DrawList::Batch& batch);
    void Count(size_t indices);

    GraphicsDeviceInfo info;
    Program sky;
    Program mesh;
    Program carvedMesh;
    Program coatedMesh;
    Program flat;
    Program flatPictures;
    Program flatMask;
    unsigned flatArray = 0;
    unsigned flatVertices = 0;
    unsigned flatIndices = 0;
    unsigned instanceBuffer = 0;
    /// The one used last is last.
    std::vector<std::unique_ptr<Surface>> surfaces;
};

} // namespace engine::gl
