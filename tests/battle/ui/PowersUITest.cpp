/*
 * Checks battle feedback that changes with time: the ability button with its cooldown ring, stars
 * and badge, the floating damage numbers, and the health bars. The ability tests start through a
 * driver, change cooldown, upgrades or the clock, and then read what the widgets show. The health
 * bar tests need no battle: they create a bar from its prefab, set its health and sample the fill
 * between waits.
 */
#include "battle/GameUI.h"
#include "battle/damage/feedback/FeedbackManager.h"
#include "battle/damage/feedback/FloatingDmgView.h"
#include "battle/flow/GameTimer.h"
#include "battle/healthbars/HealthBarUI.h"
#include "battle/ui/powers/AbilityButton.h"
#include "battle/ui/powers/AbilityStarHandlerUI.h"
#include "data/AppData.h"
#include "data/design/battle/BattleResources.h"
#include "engine/render/world/BarRenderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "support/GameTest.h"
#include "support/PowersDriver.h"

namespace battle {
namespace {

class PowersUITest : public support::GameTest {
protected:
    support::PowersDriver powers{*this};
};

TEST_F(PowersUITest, AHiddenBarKeepsUpWithCooldownAndUpgrades) {
    powers.Start({AbilityType::RainBomb});
    powers.Button().AddCooldown(12);
    GameUI::Instance()->HideAbilityUi();
    GameTimer::Instance()->AddSeconds(5);
    // Upgrades until one of them changes the cooldown's length. The ring shows the part that has
    // passed: 12 - 5 leaves 7 seconds, so a length of 20 would give 1 - 7 / 20 = 0.65.
    for (const float full = powers.Ability().CoolDown(); powers.Ability().CoolDown() == full;)
        powers.Ability().DoUpgrade();
    EXPECT_EQ(powers.Button().TotalSecondsLeft(), 7);
    GameUI::Instance()->ShowAbilityUi();
    const float passed = finger.Find("Ability1/ring")->GetComponent<Image>()->FillAmount();
    EXPECT_NEAR(passed, 1 - 7 / std::trunc(powers.Ability().CoolDown()), 0.01);
    EXPECT_EQ(powers.Button().GetComponentInChildren<AbilityStarHandlerUI>()->ShownUpgrades(),
              powers.Button().CurrentUpgradeLevel());
}

TEST_F(PowersUITest, AResumedCooldownIsMeasuredAgainstItsUpgradedLength) {
    powers.Start({AbilityType::RainBomb});
    for (const float full = powers.Ability().CoolDown(); powers.Ability().CoolDown() == full;)
        powers.Ability().DoUpgrade();
    // Added after the upgrades here, so the 12 seconds are measured against the new length, cut to
    // whole seconds.
    powers.Button().AddCooldown(12);
    Step();
    const float passed = finger.Find("Ability1/ring")->GetComponent<Image>()->FillAmount();
    EXPECT_NEAR(passed, 1 - 12 / std::trunc(powers.Ability().CoolDown()), 0.01);
}

TEST_F(PowersUITest, TheBadgeShowsOnlyWhenTheClockJumps) {
    powers.Start({AbilityType::RainBomb});
    const auto isBadgeShown = [this] {
        return finger.Find("Ability1/badge")->GetComponent<CanvasGroup>()->Alpha() > 0;
    };
    powers.Button().AddCooldown(90);
    Time::SetScale(4);
    // At scale 4 these 15 seconds use at most 60 of the 90 and the jump takes 20 more, so the
    // cooldown is still running when the badge is expected.
    EXPECT_FALSE(WaitUntil(isBadgeShown, 15));
    Time::SetScale(1);
    GameTimer::Instance()->AddSeconds(20);
    EXPECT_TRUE(WaitUntil(isBadgeShown, 1.5));
    Wait(5);
    EXPECT_FALSE(isBadgeShown());
}

TEST_F(PowersUITest, DamageNumbersAreColouredByTheHitAndFade) {
    powers.Start({});
    EXPECT_FALSE(FeedbackManager::Instance()->ShowDamageText());
    const Ref<FloatingDmgView> numbers = Scenes::Find<FloatingDmgView>();
    using enum DamageColorType;
    // The first two rows differ only in the crit flag, which shows that a crit's colour wins over
    // the class advantage.
    for (const auto& [isCrit, source, target, color] :
         {std::tuple{true, ClassType::Vanguard, ClassType::Swift, Crit},
          {false, ClassType::Vanguard, ClassType::Swift, ClassAdvantage},
          {false, ClassType::Vanguard, ClassType::Elemental, ClassDisadvantage},
          {false, ClassType::Utility, ClassType::Swift, Normal}}) {
        numbers->ShowDamageText({}, 128, isCrit, source, target);
        EXPECT_EQ(numbers->Newest().Text(), "128");
        EXPECT_EQ(numbers->Newest().color, AppData::Instance()->damageColorConfig->GetDamageColor(color).DamageColor);
    }
    // A hit of 0 adds no number, so the count stays at the 4 from the loop.
    numbers->ShowDamageText({}, 0, false, ClassType::Swift, ClassType::Swift);
    EXPECT_EQ(numbers->ActiveCount(), 4);
    Wait(1);
    EXPECT_EQ(numbers->ActiveCount(), 0);
}

using HealthBarTest = support::EngineTest;

TEST_F(HealthBarTest, AppearsAtItsFillAndThenGlides) {
    const Ref<HealthBarUI> bar = Prefab("feedback/HealthBar").Instantiate<HealthBarUI>();
    const Ref<BarRenderer> drawn = bar->GetComponent<BarRenderer>();
    bar->SetActive(false);
    // A hidden bar wakes and jumps straight to 50 / 100. Once visible it glides, and -5 ends at
    // exactly 0, not below.
    bar->SetHealth(50, 100);
    EXPECT_TRUE(bar->IsActive());
    EXPECT_EQ(drawn->fill, 0.5f);
    Step(2);
    bar->SetHealth(-5, 100);
    Step(2);
    EXPECT_GT(drawn->fill, 0);
    EXPECT_LT(drawn->fill, 0.5f);
    Wait(0.25);
    EXPECT_EQ(drawn->fill, 0);
    bar->SetLevel(150);
    EXPECT_EQ(drawn->number, 100);
}

TEST_F(HealthBarTest, TheCanvasBarTrailsALoss) {
    const Ref<HealthBarUI> bar = Prefab("feedback/HealthBarCanvas").Instantiate<HealthBarUI>();
    const auto fillOf = [&](const char* name) {
        return bar->Owner()->FindDescendant(name)->GetComponent<Image>()->FillAmount();
    };
    bar->SetHealth(80, 100);
    Wait(0.5);
    bar->SetHealth(50, 100);
    // The three fills arrive one after another: gain at once, front by 0.22 seconds, loss by 0.42.
    EXPECT_EQ(fillOf("gain"), 0.5f);
    Wait(0.22);
    EXPECT_EQ(fillOf("front"), 0.5f);
    EXPECT_GT(fillOf("loss"), 0.5f);
    Wait(0.2);
    EXPECT_EQ(fillOf("loss"), 0.5f);
}

} // namespace
} // namespace battle
