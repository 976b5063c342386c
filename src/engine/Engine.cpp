/*
 * Starts and stops the engine's services and drives its frames. Run measures the time since the
 * last frame, lets Step advance the logic, asks the pacer whether to draw, and sleeps for what is
 * left of the frame. Step and Draw can also be called without Run, with a time step of the
 * caller's choice. The device pointer doubles as the sign that an engine exists: the constructor
 * sets it and the destructor clears it last.
 */
#include "engine/Engine.h"

#include "engine/ArtPreparation.h"
#include "engine/FramePacer.h"
#include "engine/FrameTimings.h"
#include "engine/assets/Content.h"
#include "engine/audio/AudioEngine.h"
#include "engine/core/Random.h"
#include "engine/core/Routine.h"
#include "engine/core/RunState.h"
#include "engine/core/Worker.h"
#include "engine/input/Input.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSystem.h"
#include "engine/ui/Interface.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"
#include "platform/Window.h"

#include <chrono>
#include <random>
#include <thread>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace engine {

namespace {
platform::Platform* device = nullptr;
// Written in each Step and read by Run, where any window event, not only a touch, counts as
// activity for the pacer.
bool hasWindowEvents = false;

/// A picture's memory, when given back to the system and taken again, costs a fault for each of its pages.
void KeepFreedMemory() {
#ifdef __GLIBC__
    // 32 << 20 bytes are 32 MiB. Smaller blocks come from the heap and not from mappings of their
    // own, which would return to the system when freed. The heap's free end is trimmed only beyond
    // 256 MiB.
    constexpr int kLargestKept = 32 << 20;
    constexpr int kMostKept = 256 << 20;
    mallopt(M_MMAP_THRESHOLD, kLargestKept);
    mallopt(M_TRIM_THRESHOLD, kMostKept);
#endif
}

void HandleWindowEvents() {
    const std::vector<platform::InputEvent> events = device->window->PollEvents();
    hasWindowEvents = !events.empty();
    Input::BeginFrame(events);
    Interface::HandleInput();
    // Applied in the order of arrival: focus lost and regained within one frame still raises both
    // changes.
    for (const platform::InputEvent& event : events) {
        if (event.type == platform::InputType::FocusGained) Application::SetFocused(true);
        if (event.type == platform::InputType::FocusLost) Application::SetFocused(false);
        if (event.type == platform::InputType::Close) Application::Quit();
    }
}

void TimeFrame(std::chrono::steady_clock::time_point start, std::chrono::steady_clock::time_point drawStart) {
    using Milliseconds = std::chrono::duration<double, std::milli>;
    // Read before Finish, so that waiting for the device does not count as CPU time. The two spans
    // overlap: with 10 ms of logic, 2 ms of drawing calls and 5 ms of waiting, cpu is 12 and gpu
    // is 7.
    const Milliseconds cpu = std::chrono::steady_clock::now() - start;
    Renderer::Finish();
    const Milliseconds gpu = std::chrono::steady_clock::now() - drawStart;
    FrameTimings::Report({cpu.count(), gpu.count()});
}

void Show(std::chrono::steady_clock::time_point frameStart) {
    const auto drawStart = std::chrono::steady_clock::now();
    Renderer::DrawFrame();
    // Timed before the swap, so that a wait in there is not counted.
    if (FrameTimings::IsWanted()) TimeFrame(frameStart, drawStart);
    device->window->Swap();
}
} // namespace

platform::Platform& Device() {
    if (!device) throw std::logic_error("no engine is running");
    return *device;
}

Engine::Engine(platform::Platform& platform, const EngineOptions& options) {
    if (device) throw std::logic_error("an engine is already running");
    KeepFreedMemory();
    if (platform.window->HasGraphics()) Renderer::Start();
    device = &platform;
    Content::SetFolders(options.contentFolder, options.bakedFolder);
    Interface::Start();
    Time::Reset();
    if (options.virtualDate) Time::SetVirtualDate(*options.virtualDate);
    Random::Seed(options.seed ? *options.seed : std::random_device()());
}

Engine::~Engine() {
    // The flag goes up first, so that quit hooks that ask IsQuitting get true. The hooks run while
    // the scene's objects still exist.
    Application::Quit();
    detail::World::Get().Broadcast([](Component& component) { component.OnAppQuit(); });
    Application::OnQuit()();
    detail::CancelDetachedTasks();
    detail::World::Get().DestroyRoots(true);
    detail::Routine::CancelAll();
    Worker::Drain();
    detail::EndRun();
    Renderer::Stop();
    // Comes after the hooks and the destruction of objects, so that preferences written there are
    // included, and before the device pointer is cleared. It is guarded because an exception that
    // leaves a destructor ends the program.
    RunGuarded({}, [] { device->preferences->Flush(); });
    device = nullptr;
}

void Engine::Step(float realSeconds) {
    detail::World& world = detail::World::Get();
    // Time moves before anything else, so that the whole frame works with the same clock.
    Time::Advance(realSeconds);
    RunGuarded({}, [] { device->Poll(); });
    Worker::DeliverAnswers();
    world.RunFirstFrames();
    HandleWindowEvents();

    RunFixedSteps();
    world.RunStep(detail::kFrameStep);
    detail::ResumeWaits(Phase::Frame);
    ParticleSystem::StepAll();
    TweenSystem::Update();
    Audio().Update(realSeconds);
    // Runs after the tweens and particles, so late steps see where this frame has put things.
    world.RunStep(detail::kLateStep);
    detail::ResumeWaits(Phase::EndOfFrame);

    // Objects are removed and scenes changed only here, between the steps and the layout, so that
    // the layout already deals with what the next picture shows.
    world.DestroyDoomed();
    Scenes::FinishPendingLoad();
    Interface::LayOut();
    Worker::StartJobs();
    ArtPreparation::Continue();
}

void Engine::RunFixedSteps() {
    // A frame may hold no fixed step or several. Waits for a fixed step resume after each one, not
    // once a frame.
    while (Time::BeginFixedStep()) {
        detail::World::Get().RunStep(detail::kFixedStep);
        detail::ResumeWaits(Phase::FixedStep);
    }
}

void Engine::Draw() {
    Renderer::DrawFrame();
}

void Engine::Run() {
    using std::chrono::steady_clock;
    using FloatSeconds = std::chrono::duration<float>;
    FramePacer pacer;
    steady_clock::time_point last = steady_clock::now();
    while (!Application::IsQuitting()) {
        const steady_clock::time_point start = steady_clock::now();
        // The exchange returns the previous start and stores this one, so the span includes the
        // last drawing and sleep.
        const float sinceLast = FloatSeconds(start - std::exchange(last, start)).count();
        // Read before Step, which may finish a load; a different count afterwards shows that it
        // did.
        const int loadedScenes = Scenes::LoadCount();
        Step(sinceLast);
        pacer.BeginFrame(sinceLast, hasWindowEvents, Application::HasFocus());
        // A scene that has just been loaded sets itself up in the next frame; until then, the old picture stays.
        if (pacer.IsDrawn() && Scenes::LoadCount() == loadedScenes) Show(start);
        const FloatSeconds frame(1.0f / float(pacer.FrameRate(Application::TargetFrameRate(), Application::MayRest())));
        // At 60 frames a second a frame lasts 16.7 ms, so 10 ms of work leave 6.7 ms of sleep.
        // After a longer frame the span is negative and the call returns at once.
        std::this_thread::sleep_for(frame - (steady_clock::now() - start));
    }
}

} // namespace engine
