#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// The one loaded scene, read from content/scenes/<name>.xml.
class Scenes {
public:
    /// Replaces the scene at the end of the frame; of several requests in a frame the last one counts.
    static void Load(std::string name);
    static bool IsLoading();
    static const std::string& ActiveName();
    /// Grows with each load, before any hook of the new scene runs.
    static int LoadCount();
    /// With the old name and the new, after the new scene's created and enabled hooks and before its first frame.
    static Event<const std::string&, const std::string&>& OnChanged();

    static std::vector<Ref<SceneObject>> Roots();
    /// The first active object of that name, in tree order.
    static Ref<SceneObject> FindObject(std::string_view name);
    /// These walk the whole tree: not for every frame.
    template <class T>
    static Ref<T> Find(bool includeInactive = false) {
        for (const Ref<SceneObject>& root : Roots()) {
            if (!includeInactive && !root->IsActive()) continue;
            if (const Ref<T> found = root->GetComponentInChildren<T>(includeInactive)) return found;
        }
        return {};
    }
    template <class T>
    static std::vector<Ref<T>> FindAll(bool includeInactive = false) {
        std::vector<Ref<T>> all;
        for (const Ref<SceneObject>& root : Roots()) {
            if (!includeInactive && !root->IsActive()) continue;
            const auto found = root->GetComponentsInChildren<T>(includeInactive);
            all.insert(all.end(), found.begin(), found.end());
        }
        return all;
    }

    /// Builds a scene's objects under `parent` without loading it; the content check does this under an inactive one.
    static void BuildUnder(const std::string& name, Ref<SceneObject> parent);

private:
    friend class Engine;
    static void FinishPendingLoad();
};

} // namespace engine
