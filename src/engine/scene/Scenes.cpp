/*
 * Swaps scenes in two steps: a request only stores a name, and FinishPendingLoad later tears down
 * the old roots and builds the new ones. The name, the request and the event share the run's
 * state, while the list of roots belongs to detail::World. The order of a swap matters: the old
 * roots go, name and count change, the copy is built, its children become roots, and only then do
 * their hooks and the event run.
 */
#include "engine/scene/Scenes.h"

#include "engine/core/RunState.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace engine {

namespace {
struct State {
    std::string active;
    std::optional<std::string> pending;
    Event<const std::string&, const std::string&> onChanged;
};
RunState<State> state;
// Not reset with the run, so that what was remembered for one load never passes for another's.
int loadCount = 0;

const Template* LoadScene(const std::string& name) {
    return Template::Load("scenes/" + name + ".xml");
}

// Goes depth first, each parent before its children. An inactive object hides all below it, as
// nothing there can be active.
Ref<SceneObject> FindActive(const std::vector<SceneObject*>& objects, std::string_view name) {
    for (const auto& object : objects) {
        if (!object->IsActive()) continue;
        if (object->Name() == name) return object;
        if (const Ref<SceneObject> found = FindActive(object->ChildList(), name)) return found;
    }
    return {};
}
} // namespace

void Scenes::Load(std::string name) {
    state->pending = std::move(name);
}

bool Scenes::IsLoading() {
    return state->pending.has_value();
}

const std::string& Scenes::ActiveName() {
    return state->active;
}

int Scenes::LoadCount() {
    return loadCount;
}

Event<const std::string&, const std::string&>& Scenes::OnChanged() {
    return state->onChanged;
}

std::vector<Ref<SceneObject>> Scenes::Roots() {
    const auto& roots = detail::World::Get().roots;
    return {roots.begin(), roots.end()};
}

Ref<SceneObject> Scenes::FindObject(std::string_view name) {
    return FindActive(detail::World::Get().roots, name);
}

void Scenes::BuildUnder(const std::string& name, Ref<SceneObject> parent) {
    bool active = true;
    if (const Template* scene = LoadScene(name)) scene->Build(parent, active)->SetActive(active);
}

void Scenes::FinishPendingLoad() {
    if (!state->pending) return;
    // The request is cleared first, so a Load made by a hook below stands as a new one. With a
    // missing file the request is dropped and the old scene stays.
    const std::string name = *std::exchange(state->pending, std::nullopt);
    const Template* scene = LoadScene(name);
    if (!scene) return;

    detail::World::Get().DestroyRoots(false);
    const std::string previous = std::exchange(state->active, name);
    ++loadCount;
    bool active = true;
    const Ref<SceneObject> holder = scene->Build({}, active);
    // The file's top objects become roots, and all of them are active before the first hook runs.
    std::vector<Ref<Component>> changed;
    for (const Ref<SceneObject>& object : holder->Children()) {
        const auto keepAlive = object->shared_from_this();
        object->Unlink();
        object->LinkTo(nullptr);
        object->CollectActivityChanges(changed);
    }
    // Its children have moved out, so only the empty holder goes, before the new hooks run.
    holder->DestroyNow();
    SceneObject::RunActivityHooks(changed);
    state->onChanged(previous, name);
}

} // namespace engine
