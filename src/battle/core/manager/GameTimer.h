#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Text;
}

namespace battle {

/// The battle clock: it gains a second for each second of game time. Cooldowns are end times on it.
class GameTimer : public SceneSingleton<GameTimer> {
public:
    DateTime CurrenTime() const { return _time; }
    /// The seconds that it has counted itself. Those that it was moved on by are not among them.
    int Ticks() const { return ticks; }
    void ResetTime() { _time = {}; }
    void AddSeconds(int seconds) { _time = _time.AddSeconds(seconds); }
    void StartCount();
    void UpdateText();

private:
    Task<> Count();

    bool debug = false;
    OptionalRef<Text> text;
    OptionalRef<SceneObject> canvas;
    FIELDS(debug, text, canvas)

    DateTime _time;
    int ticks = 0;
    TaskHandle counting;
};

} // namespace battle
