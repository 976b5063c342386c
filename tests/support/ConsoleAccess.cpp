/*
 * Leads a test into the cheat console: the digest of a password goes into the settings, injected
 * touches make the gesture, and the password is typed into the panel and confirmed.
 * OpenCheatConsole runs these steps in that order, with one password for both the setting and the
 * typing.
 */
#include "support/ConsoleAccess.h"

#include "devtools/access/ConsolePassword.h"
#include "foundation/encoding/Digest.h"
#include "platform/Settings.h"
#include "platform/headless/HeadlessWindow.h"
#include "support/Finger.h"
#include "support/Harness.h"

namespace support {

namespace {

void Press(Harness& game, int fingers, double seconds) {
    // The game runs only after the inner loop, so all fingers go down together and lift together.
    // The 0.1 seconds after the lift keep one press apart from the next.
    for (const auto type : {platform::InputType::FingerDown, platform::InputType::FingerUp}) {
        for (int finger = 0; finger < fingers; ++finger)
            platform::HeadlessWindow::Of(game.Device()).Inject({type, finger, 1, 500});
        game.Wait(type == platform::InputType::FingerDown ? seconds : 0.1);
    }
}

} // namespace

void SetConsolePassword(Harness& game, const std::string& password) {
    using namespace foundation::Digest;
    game.Device().settings->Set(devtools::ConsolePassword::kSetting, ToHex(Sha256(password)));
}

void MakeConsoleGesture(Harness& game, int fingers, double seconds) {
    Press(game, fingers, seconds);
    for (int tap = 0; tap < 3; ++tap)
        Press(game, 1, 0.1);
}

void EnterConsolePassword(Harness& game, const std::string& password) {
    Finger finger(game);
    finger.Type(password);
    finger.Tap("QA Access Panel/ConfirmButton");
    game.Step();
}

void OpenCheatConsole(Harness& game) {
    const std::string password = "only for this run";
    SetConsolePassword(game, password);
    MakeConsoleGesture(game);
    EnterConsolePassword(game, password);
}

} // namespace support
