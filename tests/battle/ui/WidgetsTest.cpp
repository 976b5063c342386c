#include "app/sound/SoundManager.h"
#include "battle/ui/screen/widgets/ScreenIndicator.h"
#include "battle/ui/screen/widgets/UIPulseScale.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "support/BattleTest.h"

namespace battle {
namespace {

using support::Finger;
using BattleWidgetsTest = support::BattleTest;

TEST_F(BattleWidgetsTest, APausedPulseResumesWhereItWas) {
    const auto pulse = Build(R"(<Object scale="2 2 2"><UIPulseScale/></Object>)")->GetComponent<UIPulseScale>();
    const auto scale = [&] { return pulse->GetTransform()->LocalScale().x; };
    Wait(0.15);
    pulse->PauseAnimation();
    const float paused = scale();
    Wait(1);
    EXPECT_FALSE(pulse->IsPlaying());
    EXPECT_EQ(scale(), paused);

    pulse->PlayAnimation();
    Step();
    EXPECT_LT(scale(), paused);
    pulse->SetActive(false);
    EXPECT_EQ(scale(), 2);
}

TEST_F(BattleWidgetsTest, TheEdgeArrowShowsOnlyForWhatIsOutOfSight) {
    driver.Start();
    const Ref<Transform> target = SceneObject::Create("Target")->GetTransform();
    const auto indicator = Prefab("battle/ui/ScreenIndicator").Instantiate<ScreenIndicator>();
    const Ref<SceneObject> arrow = indicator->Owner()->Find("WaveArrow");
    indicator->SetTarget(target, {});
    target->SetPosition(Camera::Main()->ViewportToWorldPoint({0.9f, 0.5f, 10}));
    Wait(0.3);
    EXPECT_FALSE(Finger::CanPress(arrow));

    target->SetPosition(Camera::Main()->ViewportToWorldPoint({4, 0.5f, 10}));
    Wait(0.3);
    EXPECT_TRUE(Finger::CanPress(arrow));
    EXPECT_FLOAT_EQ(arrow->GetTransform()->LocalScale().x, 0.65f);
    EXPECT_GT(arrow->GetTransform()->LocalPosition().x, 0);
}

TEST_F(BattleWidgetsTest, TheEdgeArrowCanBePressedWhereverItPoints) {
    driver.Start();
    const Ref<Transform> target = SceneObject::Create("Target")->GetTransform();
    const auto indicator = Prefab("battle/ui/ScreenIndicator").Instantiate<ScreenIndicator>();
    const Ref<SceneObject> arrow = indicator->Owner()->Find("WaveArrow");
    indicator->SetTarget(target, {});
    const auto expectFree = [&] {
        for (const Vec2& way :
             {Vec2(-1, -1), Vec2(-1, 0), Vec2(-1, 1), Vec2(0, -1), Vec2(0, 1), Vec2(1, -1), Vec2(1, 0), Vec2(1, 1)}) {
            target->SetPosition(Camera::Main()->ViewportToWorldPoint({0.5f + way, 10}));
            Wait(0.3);
            EXPECT_EQ(Finger::WhyNotPressable(arrow), "") << way.x << " " << way.y;
        }
    };
    expectFree();
    Manager().SuggestCards();
    Wait(2);
    expectFree();
}

TEST_F(BattleWidgetsTest, WhatTheArrowPointsToIsNeverLeftUnderAControl) {
    driver.Start();
    Wait(2);
    const auto onScreen = [](const Ref<Transform>& place) {
        return Vec2(Camera::Main()->WorldToScreenPoint(place->Position()));
    };
    const Rect pause = RectTransform::Of(Finger::Find("Pause"))->ScreenRect();
    const Ref<Transform> target = SceneObject::Create("Target")->GetTransform();
    target->SetPosition(Camera::Main()->ScreenToWorldPoint({pause.Center(), 10}));
    const auto indicator = Prefab("battle/ui/ScreenIndicator").Instantiate<ScreenIndicator>();
    const Ref<SceneObject> arrow = indicator->Owner()->Find("WaveArrow");
    indicator->SetTarget(target, {});

    // The board as the battle framed it moves aside.
    Wait(1);
    EXPECT_FALSE(pause.Contains(onScreen(target)));
    EXPECT_FALSE(Finger::CanPress(arrow));

    // Where the player has moved it, the arrow leads back.
    const Vec2 middle = Screen::Size() / 2.0f;
    finger.Drag(middle, middle + pause.Center() - onScreen(target));
    Wait(1);
    ASSERT_TRUE(pause.Contains(onScreen(target)));
    finger.Tap(arrow);
    Wait(1);
    EXPECT_FALSE(pause.Contains(onScreen(target)));
}

TEST_F(BattleWidgetsTest, TheMuteButtonFlipsMusicAndEffectsEachOnItsOwn) {
    support::BootToEmptyScene(*this);
    Build(R"(<Canvas sortingOrder="5"><Use template="battle/ui/MuteButton"/></Canvas>)");
    app::SoundManager& sound = *app::SoundManager::Instance();
    sound.SetMutedMusic(true);
    finger.TapWhenReady("Mute");
    EXPECT_FALSE(sound.MutedMusic());
    EXPECT_TRUE(sound.MutedSfx());
}

} // namespace
} // namespace battle
