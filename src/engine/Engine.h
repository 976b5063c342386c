#pragma once

#include "engine/Application.h"
#include "engine/core/DateTime.h"

#include <filesystem>
#include <optional>

namespace engine {

struct EngineOptions {
    /// Empty means "content" and "baked" beside the program.
    std::filesystem::path contentFolder;
    std::filesystem::path bakedFolder;
    /// With no seed, every run differs.
    std::optional<uint64_t> seed;
    /// When set, the date starts here and moves only with the frames.
    std::optional<DateTime> virtualDate;
};

/// Runs the frames. There is one at a time; destroying it quits the game and drops all of the run's state.
class Engine {
public:
    /// The platform must outlive the engine.
    explicit Engine(platform::Platform& platform, const EngineOptions& options = {});
    Engine(const Engine&) = delete;
    ~Engine();

    /// One frame of logic.
    void Step(float realSeconds);
    /// Draws the current state, where there is a GL context.
    void Draw();
    /// Steps and draws by the machine's clock until the game quits.
    void Run();

private:
    void RunFixedSteps();
};

} // namespace engine
