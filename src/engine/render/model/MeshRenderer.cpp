/*
 * Turns an object's model into calls on the WorldPass. The mesh comes from a path by way of the
 * codec, or from shapes in the element's body by way of ReadBody, both through ModelBuilder. Draw
 * then gathers the fields into a MeshLook and adds the shared mesh with its matrix and order.
 */
#include "engine/render/model/MeshRenderer.h"

#include "engine/render/model/Mesh.h"
#include "engine/render/model/ModelBuilder.h"
#include "engine/render/world/WorldPass.h"
#include "engine/scene/BodyTags.h"
#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(MeshRenderer)
REGISTER_BODY_TAGS(MeshRenderer, ModelBuilder::IsShapeTag)
REGISTER_ELEMENT(Model, Transform, MeshRenderer)

MeshAsset::MeshAsset(std::string modelPath) : path(std::move(modelPath)), shared(ModelBuilder::Load(path)) {}

void Codec<MeshAsset>::Read(MeshAsset& asset, const Json& json, FieldReader& reader) {
    if (!reader.IsContent()) return; // Outside data never chooses which file is read.
    // Null and an empty string both clear the mesh.
    const std::string path = json.IsNull() ? "" : json.AsString();
    asset = path.empty() ? MeshAsset() : MeshAsset(path);
}

Json Codec<MeshAsset>::Write(const MeshAsset& asset, JsonForm) {
    return asset.path;
}

void MeshRenderer::ReadBody(const XmlElement& element) {
    mesh = MeshAsset(ModelBuilder::BuildInline(element));
}

void MeshRenderer::Draw(WorldPass& pass) const {
    const Transform& place = *GetTransform();
    // Comes before the mesh test, so an object without a mesh can still have a shadow. With alpha
    // 0.8 and dissolve 0.5 its strength is 0.4.
    if (shadow > 0)
        pass.AddBlobShadow(place.Position(), shadow * glm::abs(place.WorldScale().x), color.a * (1 - dissolve));
    // Inherited reads `mesh.shared` unchecked, so this must stay above the calls to it.
    if (!mesh) return;
    const MeshLook look{.color = color,
                        .accent = Inherited(&MeshRenderer::accent),
                        .accent2 = Inherited(&MeshRenderer::accent2),
                        .flash = flashColor.WithAlpha(flash * flashColor.a),
                        .dissolve = dissolve,
                        .fill = fill,
                        .glow = glow,
                        .additive = additive,
                        .coat = coat.get()};
    pass.AddMesh(*mesh.shared, place.LocalToWorld(), look, Order());
}

Color MeshRenderer::Inherited(std::optional<Color> MeshRenderer::* field) const {
    if (this->*field) return *(this->*field);
    // Spares the walk when no vertex takes an accent; white multiplies to no change.
    if (!mesh.shared->UsesAccents()) return Color::White();
    // Ancestors without a renderer, or with this field unset, are passed over.
    for (Ref<SceneObject> object = Owner()->Parent(); object; object = object->Parent()) {
        const Ref<MeshRenderer> above = object->GetComponent<MeshRenderer>();
        if (above && (*above).*field) return *((*above).*field);
    }
    return Color::White();
}

} // namespace engine
