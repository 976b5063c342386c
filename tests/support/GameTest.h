#pragma once

#include "app/NavigationManager.h"
#include "data/CurrentSave.h"
#include "support/Boot.h"
#include "support/EngineTest.h"
#include "support/Finger.h"

namespace support {

/// A test of the whole game, played by touch. Nothing runs until it boots, so the sandbox can be set up first.
class GameTest : public EngineTest {
protected:
    using EngineTest::EngineTest;

    void BootTo(foundation::SceneType scene, const PlayerSetup& player = {}) { support::BootTo(*this, scene, player); }
    void Relaunch(engine::TimeSpan away = {}) { support::Relaunch(*this, away); }
    void WaitForScene(foundation::SceneType scene, double seconds = 30) {
        support::WaitForScene(*this, scene, seconds);
    }
    static app::NavigationManager& Navigation() { return *app::NavigationManager::Instance(); }

    Finger finger{*this};
};

} // namespace support
