#include "playtest/Playtest.h"

#include "engine/animation/ClipSet.h"
#include "engine/assets/Content.h"
#include "engine/render/Sprite.h"
#include "engine/render/model/ModelBuilder.h"

namespace playtest {

using namespace engine;

namespace {
/// Reading each file reports its faults, also where only code names it.
void CheckArt(support::Harness&, Json&) {
    for (const std::string& name : Content::List("art", ".svg"))
        Sprite(name).Size();
    for (const std::string& name : Content::List("models", ".xml"))
        RunGuarded({}, [&] { ModelBuilder::Load(name); });
    for (const std::string& name : Content::List("clips", ".xml"))
        RunGuarded({}, [&] { ClipSet::Load(name); });
}

const ContentCheck kArt({"art", CheckArt});
} // namespace

} // namespace playtest
