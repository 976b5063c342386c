/*
 * Shows a template with an animator and a camera on a stage inside a screen. Its clips advance at
 * time scale zero, its camera does not become the main one, and hiding or destroying the screen
 * removes the copy.
 */
#include "support/EngineTest.h"

#include "engine/animation/Animator.h"
#include "engine/animation/TemplateStage.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

using TemplateStageTest = support::EngineTest;

TEST_F(TemplateStageTest, PlaysOnWhilePausedOnlyWhileShownAndNeverTakesTheScreen) {
    const Ref<SceneObject> screen = Build(R"(<Object><TemplateStage shown="samples/Island"/></Object>)");
    Time::SetScale(0);
    Wait(0.5);
    EXPECT_GT(Scenes::Find<Animator>()->NormalizedTime(), 0);
    EXPECT_FALSE(Camera::Main());

    screen->SetActive(false);
    Step();
    EXPECT_FALSE(Scenes::Find<Camera>(true));
    screen->SetActive(true);
    // Activation brings the copy back at once, without a step.
    EXPECT_TRUE(Scenes::Find<Camera>());

    screen->Destroy();
    Step(2);
    EXPECT_FALSE(Scenes::Find<Camera>(true));
}

} // namespace
} // namespace engine
