/*
 * Turns the path of a template into scene objects. The local Build loads the template, makes the
 * copy and reports whether it was authored as active, but leaves switching it on to its callers.
 * That gap lets them set a pose first, or leave the copy inactive.
 */
#include "engine/scene/Prefab.h"

#include "engine/assets/Content.h"
#include "engine/scene/Template.h"

namespace engine {

namespace {
std::string FileOf(const std::string& path) {
    return "templates/" + path + ".xml";
}

Ref<SceneObject> Build(const std::string& path, Ref<SceneObject> parent, bool& authoredActive) {
    // An empty path is not looked up and ends in the same exception as a template that does not
    // load.
    const Template* source = path.empty() ? nullptr : Template::Load(FileOf(path));
    if (!source) throw std::runtime_error("cannot instantiate the template '" + path + "'");
    return source->Build(parent, authoredActive);
}
} // namespace

bool Prefab::Exists() const {
    return Content::Exists(FileOf(path));
}

Ref<SceneObject> Prefab::Instantiate(Ref<SceneObject> parent) const {
    bool active = true;
    const Ref<SceneObject> object = Build(path, parent, active);
    object->SetActive(active);
    return object;
}

Ref<SceneObject> Prefab::Instantiate(Vec3 position, Quat rotation, Ref<SceneObject> parent) const {
    bool active = true;
    const Ref<SceneObject> object = Build(path, parent, active);
    // The pose comes before SetActive, because activation runs OnCreated and OnEnabled, which may
    // read it.
    object->GetTransform()->SetPosition(position);
    object->GetTransform()->SetRotation(rotation);
    object->SetActive(active);
    return object;
}

Ref<SceneObject> Prefab::InstantiateInactive(Ref<SceneObject> parent) const {
    bool ignored = true;
    return Build(path, parent, ignored);
}

void Codec<Prefab>::Read(Prefab& value, const Json& json, FieldReader& reader) {
    if (!reader.IsContent()) return; // Outside data never chooses what is instantiated.
    // Null and empty text both give an empty prefab, which skips the check below; any other path
    // has to exist.
    value = Prefab(json.IsNull() ? "" : json.AsString());
    if (value && !value.Exists()) throw JsonError("there is no template '" + value.Path() + "'");
}

Json Codec<Prefab>::Write(const Prefab& value, JsonForm) {
    return value.Path();
}

} // namespace engine
