#pragma once

#include "support/BattleDriver.h"
#include "support/GameTest.h"

namespace support {

/// A test inside a real battle: call `driver.Start()` first.
class BattleTest : public GameTest {
protected:
    using GameTest::GameTest;
    static battle::GameManager& Manager() { return BattleDriver::Manager(); }

    BattleDriver driver{*this};
};

} // namespace support
