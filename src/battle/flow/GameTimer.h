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
    TaskHandle counting;
};

} // namespace battle
