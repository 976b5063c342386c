#include "support/GameTest.h"
#include "support/Monkey.h"
#include "support/WayHome.h"

namespace {

using support::MonkeyProfile;

class MonkeyScenario : public support::GameTest {
protected:
    void LetLoose(MonkeyProfile profile, double minutes) {
        support::BootForMonkey(*this, profile);
        EXPECT_GE(support::Monkey(*this).Play(minutes).screens.size(), 2u);
    }
};

TEST_F(MonkeyScenario, BreaksNothingInANewInstall) {
    LetLoose(MonkeyProfile::New, 2);
}

TEST_F(MonkeyScenario, BreaksNothingForAPlayerInTheMiddle) {
    LetLoose(MonkeyProfile::Middle, 3);
}

TEST_F(MonkeyScenario, BreaksNothingForALatePlayer) {
    LetLoose(MonkeyProfile::Late, 3);
}

TEST_F(MonkeyScenario, NoticesADeadEnd) {
    BootTo(foundation::SceneType::MainMenu);
    Build(R"(<Canvas sortingOrder="32000"><Image/></Canvas>)");
    EXPECT_THAT([this] { support::WayHome(*this).Find(); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("No touch leads")));
}

} // namespace
