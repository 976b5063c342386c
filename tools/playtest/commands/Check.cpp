#include "playtest/Playtest.h"

#include "engine/assets/Content.h"
#include "engine/scene/Scenes.h"

namespace playtest {

using namespace engine;

namespace {
/// Under an inactive parent every field is bound and no component starts to work.
int BuildEverything() {
    const Ref<SceneObject> holder = SceneObject::Create("Check", {}, false);
    for (const std::string& scene : Content::List("scenes", ".xml"))
        Scenes::BuildUnder(scene, holder);
    const std::vector<std::string> templates = Content::List("templates", ".xml");
    for (const std::string& name : templates) {
        // A partial is completed by the templates that use it, and checked through them.
        if (std::filesystem::path(name).filename().string().starts_with('_')) continue;
        RunGuarded({}, [&] { Prefab(name).Instantiate(holder); });
    }
    holder->Destroy();
    return int(templates.size());
}

Json Check(support::Harness& game, const Arguments&) {
    Json report;
    report.Set("problems", 0);
    report.Set("templates", BuildEverything());
    game.Step();
    for (const auto& [name, check] : ContentCheck::All())
        RunGuarded({}, [&] { check.run(game, report); });
    report.Set("problems", int(game.errors.size()));
    return report;
}

const Command kCheck({"check", "Loads all content and instantiates every scene and template", {}, {}, Check});
} // namespace

} // namespace playtest
