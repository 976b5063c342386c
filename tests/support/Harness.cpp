#include "support/Harness.h"

#include "engine/assets/Content.h"
#include "engine/render/Renderer.h"
#include "platform/headless/HeadlessPlatform.h"
#include "sandbox/Sandbox.h"
#include "support/FrameCosts.h"

#include <cstdlib>
#include <fmt/core.h>
#include <fstream>

namespace support {

using namespace engine;

namespace {
constexpr int kFramesToADrawnOne = 4;
constexpr size_t kMaxPrintedErrors = 40;
constexpr size_t kMaxKeptLines = 5000;

Task<> KeepError(Task<> task, std::shared_ptr<std::exception_ptr> error) {
    try {
        co_await task;
    } catch (...) {
        *error = std::current_exception();
    }
}
} // namespace

Harness::Harness(HarnessOptions harnessOptions) : options(std::move(harnessOptions)) {
    if (options.dataFolder.empty()) options.dataFolder = temporary.Path();
    Log::SetSink([this](LogLevel level, std::string_view text) { Record(level, text); });
    Start();
}

Harness::~Harness() {
    Stop();
    Log::SetSink({});
}

void Harness::Start() {
    device = std::make_unique<platform::Platform>(platform::MakeHeadlessPlatform({
        .dataFolder = options.dataFolder,
        .defaultSettingsPath = Content::Folder() / "settings.json",
        .width = options.width,
        .height = options.height,
        .graphics = options.graphics || options.drawsFrames || !options.shotsFolder.empty(),
        .language = options.language,
    }));
    sandbox::Install(*device);
    running = std::make_unique<Engine>(*device, EngineOptions{.seed = options.seed, .virtualDate = options.date});
}

void Harness::Stop() {
    running.reset();
    device.reset();
}

void Harness::Restart(TimeSpan away) {
    options.date = Time::DeviceUtcNow() + away;
    Stop();
    Start();
}

void Harness::Reinstall() {
    options.dataFolder = temporary.Path() / fmt::format("install-{}", ++installs);
    Restart();
}

bool Harness::ReinstallWithGraphics() {
    options.graphics = true;
    try {
        Reinstall();
    } catch (const std::runtime_error& error) {
        fmt::print(stderr, "no graphics: {}\n", error.what());
        options.graphics = false;
        Stop();
        Start();
    }
    return options.graphics;
}

void Harness::Record(LogLevel level, std::string_view text) {
    static const bool verbose = std::getenv("BASTIONFALL_LOG") != nullptr;
    const bool isError = level == LogLevel::Error;
    auto& lines = isError ? errors : (level == LogLevel::Warning ? warnings : infos);
    if (!isError && lines.size() == kMaxKeptLines) lines.erase(lines.begin(), lines.begin() + kMaxKeptLines / 2);
    lines.emplace_back(text);
    if (verbose || (isError && errors.size() <= kMaxPrintedErrors)) {
        fmt::print(stderr, "[{:.2f}] {}{}\n", Time::RealNow(), isError ? "error: " : "", text);
    }
}

void Harness::Step(int frames) {
    for (int i = 0; i < frames; ++i) {
        FrameCosts::OfThisGame().Begin();
        running->Step(kFrameSeconds);
        if (options.drawsFrames && ++stepped % kFramesToADrawnOne == 0) running->Draw();
        FrameCosts::OfThisGame().End();
        if (afterFrame) afterFrame();
    }
}

void Harness::Wait(double seconds) {
    Step(RoundToInt(seconds / kFrameSeconds));
}

bool Harness::WaitUntil(const std::function<bool()>& condition, double seconds) {
    const double end = Time::RealNow() + seconds;
    while (!condition()) {
        if (Time::RealNow() >= end) return false;
        Step();
    }
    return true;
}

void Harness::Finish(Task<> task, double seconds) {
    const auto error = std::make_shared<std::exception_ptr>();
    const TaskHandle handle = StartDetached(KeepError(std::move(task), error));
    if (!WaitUntil([&] { return !handle.IsRunning(); }, seconds)) throw std::runtime_error("the task did not end");
    if (*error) std::rethrow_exception(*error);
}

Ref<SceneObject> Harness::Build(const std::string& xml, Ref<SceneObject> parent) {
    const std::string name = fmt::format("test/{}", ++built);
    Content::Provide("templates/" + name + ".xml", xml);
    return Prefab(name).Instantiate(parent);
}

void Harness::Shot(const std::string& name) {
    if (!options.shotsFolder.empty()) SavePicture(name, Renderer::CaptureFrame());
}

void Harness::SavePicture(const std::string& name, const Bitmap& picture) {
    const std::filesystem::path path = std::filesystem::path(options.shotsFolder) / (name + ".png");
    std::filesystem::create_directories(path.parent_path());
    if (!(std::ofstream(path, std::ios::binary) << picture.EncodePng() << std::flush)) {
        throw std::runtime_error("cannot write " + path.string());
    }
    ++shots;
}

} // namespace support
