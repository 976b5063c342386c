#pragma once

#include "engine/Engine.h"
#include "engine/core/Cancellation.h"
#include "engine/scene/Prefab.h"
#include "platform/Platform.h"
#include "support/TempFolder.h"

namespace engine {
class Bitmap;
}

namespace support {

struct HarnessOptions {
    uint64_t seed = 1;
    /// Empty means a fresh temporary folder.
    std::string dataFolder;
    std::string language = "en";
    int width = 540;
    int height = 960;
    /// Where `Shot` puts its pictures. Empty means no pictures, and no GL.
    std::string shotsFolder;
    /// GL even without pictures.
    bool graphics = false;
    /// Draws every fourth frame, and counts it in the longest ones.
    bool drawsFrames = false;
    engine::DateTime date = engine::DateTime::Utc(2026, 3, 10, 12);
};

/// The engine on a headless device with the sandbox's services, under a virtual clock at 60 frames a second.
/// Errors are printed and kept; set BASTIONFALL_LOG=1 to see the rest of the log too.
class Harness {
public:
    static constexpr float kFrameSeconds = 1.0f / 60;

    explicit Harness(HarnessOptions options = {});
    ~Harness();

    void Step(int frames = 1);
    /// In real seconds.
    void Wait(double seconds);
    /// False when the real seconds ran out first.
    bool WaitUntil(const std::function<bool()>& condition, double seconds = 30);
    /// Steps until the task has ended, and gives its result or raises its error. Throws if it does not end.
    template <class T>
    T Await(engine::Task<T> task, double seconds = 60);
    /// Quits, and starts a new engine and device on the same data folder, that much later.
    void Restart(engine::TimeSpan away = {});
    /// Starts again as a new install, on a fresh temporary data folder.
    void Reinstall();
    /// The same with GL. Where there is none it gives false, and the game runs without.
    bool ReinstallWithGraphics();

    /// Instantiates a template given as text.
    engine::Ref<engine::SceneObject> Build(const std::string& xml, engine::Ref<engine::SceneObject> parent = {});
    /// Saves the screen as <name>.png, if pictures were asked for.
    void Shot(const std::string& name);
    void SavePicture(const std::string& name, const engine::Bitmap& picture);

    engine::Engine& GetEngine() { return *running; }
    platform::Platform& Device() { return *device; }
    const HarnessOptions& Options() const { return options; }
    int ShotCount() const { return shots; }

    /// Called after every frame, for what must hold at any time.
    std::function<void()> afterFrame;
    /// What has been logged so far.
    std::vector<std::string> errors;
    std::vector<std::string> warnings;
    std::vector<std::string> infos;

private:
    void Start();
    void Stop();
    void Record(engine::LogLevel level, std::string_view text);
    void Finish(engine::Task<> task, double seconds);

    HarnessOptions options;
    TempFolder temporary;
    std::unique_ptr<platform::Platform> device;
    std::unique_ptr<engine::Engine> running;
    int installs = 0;
    int built = 0;
    int shots = 0;
    int stepped = 0;
};

template <class T>
T Harness::Await(engine::Task<T> task, double seconds) {
    if constexpr (std::is_void_v<T>) {
        Finish(std::move(task), seconds);
    } else {
        const auto result = std::make_shared<std::optional<T>>();
        Finish(engine::detail::StoreResult(std::move(task), result), seconds);
        return std::move(result->value());
    }
}

} // namespace support
