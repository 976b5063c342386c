#include "data/cards/CardFamily.h"
#include "menu/frame/pager/TabScreen.h"
#include "support/CardCollector.h"
#include "support/GameTest.h"

namespace menu {
namespace {

using CollectionScenario = support::GameTest;

TEST_F(CollectionScenario, ACardIsEquippedAndDisassembledByTouchAndStaysSo) {
    support::BootAsCardCollector(*this, kCollectionPage);
    finger.Tap("Lists/Unlocked-Tower-Laser");
    finger.TapWhenReady("equip");
    finger.TapWhenReady("Deck/Unlocked-Tower-Spike");
    finger.TapWhenReady("Deck/Unlocked-Tower-Laser");
    finger.TapWhenReady("disassemble");
    finger.TapWhenReady("DisassembleTurretPopUp/confirm");

    finger.TapWhenReady("Lists/Merge");
    EXPECT_TRUE(Navigation().IsOpen(app::UIScreenName::TurretMergeTabMenu));
    finger.TapWhenReady("back");
    finger.TapWhenReady("SkillsSection");
    finger.TapWhenReady("Lists/Merge");
    EXPECT_TRUE(Navigation().IsOpen(app::UIScreenName::SkillMergeTabMenu));

    Relaunch();
    const TurretItem& card = *CurrentDeckList<TurretItem>().Items().at(1);
    EXPECT_EQ(card.turretType, TurretType::Laser);
    EXPECT_EQ(card.level, 0);
}

} // namespace
} // namespace menu
