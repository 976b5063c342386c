#pragma once

#include "support/Finger.h"

#include <functional>
#include <string>
#include <vector>

namespace support {

/// A new player, who does by touch what the first battle shows. It throws when the game leaves it nothing to do.
///
/// A prompt is what the game waits for: the key of the guide text, or one of the three below.
class TutorialPlayer {
public:
    static constexpr const char* kFreeCard = "free-card";
    static constexpr const char* kFreePlacement = "free-placement";
    static constexpr const char* kFinish = "finish";

    explicit TutorialPlayer(Harness& game) : game(game), finger(game) {}

    /// Launches a new install, wins the tutorial, gives its consent, and goes on to the main menu.
    void PlayFromInstall();
    /// The same from anywhere in the tutorial's scene.
    void PlayToMenu();
    /// Answers prompts until that one is up.
    void PlayUntil(const std::string& prompt);

    /// Empty while the battle just runs.
    static std::string Prompt();
    /// Returns once one is up and the screen has come to rest.
    std::string WaitForPrompt();
    /// Does what the present prompt asks. Throws `CannotPress` when that is out of sight or covered.
    void Answer();
    /// Where the present prompt would have a finger go down.
    static Finger::Point AskedPoint();

    /// Is told of each prompt before it is answered.
    std::function<void(const std::string&)> onPrompt;
    /// Which card of a free offer it takes, from the left.
    int freeCard = 0;
    /// The prompts that it has answered.
    std::vector<std::string> answered;

private:
    void ConfirmFreePlacement();
    void FollowDrag(engine::Vec3 from, engine::Vec3 to);

    Harness& game;
    Finger finger;
};

} // namespace support
