#include "engine/render/model/Portrait.h"

#include "engine/render/gl/Device.h"
#include "engine/render/model/Mesh.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/scene/Prefab.h"
#include "engine/scene/Registry.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float kMargin = 1.09f;
constexpr float kDepthMargin = 10;
/// The view of a template that has no model to fit, such as an effect.
constexpr float kEmptyHalfSize = 1.2f;
constexpr int kShadowPoints = 12;
constexpr int kSmallestResolution = 16;
constexpr int kLargestResolution = 2048;

/// The renderers that would show if the object itself were active.
void CollectRenderers(const SceneObject& object, std::vector<Ref<WorldRenderer>>& renderers) {
    for (const Ref<WorldRenderer>& renderer : object.GetComponents<WorldRenderer>())
        if (renderer->IsEnabled() && !renderer->onTop) renderers.push_back(renderer);
    for (const auto& child : object.ChildList())
        if (child->IsActiveSelf()) CollectRenderers(*child, renderers);
}

/// The corners of everything that must be in the picture, in the world.
std::vector<Vec3> Outline(const std::vector<Ref<WorldRenderer>>& renderers) {
    std::vector<Vec3> points;
    for (const Ref<WorldRenderer>& renderer : renderers) {
        const Ref<MeshRenderer> model = renderer.As<MeshRenderer>();
        if (!model) continue;
        if (model->mesh) {
            for (const Mesh::Vertex& vertex : model->mesh.shared->Vertices())
                points.push_back(model->GetTransform()->TransformPoint(vertex.position));
        }
        for (int i = 0; model->shadow > 0 && i < kShadowPoints; ++i) {
            const Vec3 rim = Euler(0, 360.0f * i / kShadowPoints, 0) * kForward * model->shadow;
            points.push_back(model->GetTransform()->TransformPoint(rim));
        }
    }
    return points;
}

View FittedView(const std::vector<Vec3>& points, const Portrait& framing) {
    View view{.position = kUp * kEmptyHalfSize / 2.0f,
              .halfSize = Vec2(kEmptyHalfSize / framing.zoom),
              .nearClip = -kDepthMargin,
              .farClip = kDepthMargin,
              .shadowShift = 0};
    view.SetRotation(Euler(framing.pitch, framing.yaw, 0));
    if (points.empty()) return view;
    Vec3 low = view.ToViewSpace(points.front());
    Vec3 high = low;
    for (const Vec3& point : points) {
        low = glm::min(low, view.ToViewSpace(point));
        high = glm::max(high, view.ToViewSpace(point));
    }
    const Vec3 half = (high - low) / 2.0f;
    view.halfSize = Vec2(std::max(half.x, half.y) * kMargin / framing.zoom);
    view.position = view.ToWorld((low + high) / 2.0f - Vec3(framing.shift * view.halfSize * 2.0f, 0));
    view.farClip = half.z + kDepthMargin;
    view.nearClip = -view.farClip;
    return view;
}

} // namespace

REGISTER_COMPONENT(Portrait)

Bitmap Portrait::Render(const Prefab& subject) {
    if (!Renderer::IsRunning() || !subject.Exists()) return {};
    const Ref<SceneObject> object = subject.InstantiateInactive();
    object->Destroy();
    const Ref<Portrait> framing = object->GetComponent<Portrait>();
    return framing ? Render(object, *framing) : Render(object, Portrait());
}

Bitmap Portrait::Render(Ref<SceneObject> subject, const Portrait& framing) {
    gl::Device* device = gl::Device::Current();
    if (!device) return {};
    std::vector<Ref<WorldRenderer>> renderers;
    CollectRenderers(*subject, renderers);
    WorldPass pass(FittedView(Outline(renderers), framing));
    for (const Ref<WorldRenderer>& renderer : renderers)
        renderer->Draw(pass);

    const int side = std::clamp(framing.resolution, kSmallestResolution, kLargestResolution);
    const gl::Surface& surface = device->SurfaceFor(Vec2i(side), true);
    surface.Bind();
    device->Clear(Color::Clear(), Color::Clear());
    pass.Draw(*device);
    return surface.Read();
}

} // namespace engine
