/*
 * Measures what battles cost, in one of two ways. With --battles the robot plays whole chapters
 * and the resident memory is noted after each. Otherwise a held battle is stepped for a fixed
 * number of frames, first for the logic alone and then, on a game reinstalled with graphics, for
 * the drawing as well. Each measurement gathers a figure per frame in Samples and reports
 * percentiles, which a few slow frames disturb less than they would a mean.
 */
#include "playtest/Playtest.h"

#include "data/AppData.h"
#include "engine/render/Renderer.h"
#include "playtest/Measuring.h"
#include "support/BattleRobot.h"
#include "support/HeldBattle.h"
#include "support/PlayerStrength.h"

#include <EGL/egl.h>

namespace playtest {
namespace {

using namespace battle;

constexpr int kWarmUpFrames = 120;
constexpr int kLogicFrames = 900;
constexpr int kWarmUpDraws = 20;
constexpr int kDrawnFrames = 60;
constexpr int kOwnFrames = 300;
constexpr double kMilliseconds = 1000;

// Values are kept sorted as they are added, so a percentile is a mere lookup. Of 900 values the
// 99th percentile is at index 899 * 99 / 100 = 890, and 100 gives the largest. Without values `at`
// throws.
class Samples {
public:
    void Add(double value) { values.insert(std::ranges::upper_bound(values, value), value); }
    double Percentile(int percent) const { return Rounded(values.at((values.size() - 1) * percent / 100), 3); }

private:
    std::vector<double> values;
};

support::HeldBattle HoldBattle(support::Harness& game, const Arguments& arguments) {
    const auto deaths =
        arguments.Has("undying") ? support::HeldBattle::Deaths::None : support::HeldBattle::Deaths::Replaced;
    // A negative number of enemies counts as 0.
    support::HeldBattle battle(game, std::max(0, arguments.Integer("enemies", 300)), arguments.Integer("towers", 60),
                               deaths);
    // These frames are stepped before anything is timed, so the start of the battle does not count
    // in the figures.
    for (int frame = 0; frame < kWarmUpFrames; ++frame)
        battle.Step();
    return battle;
}

// The battle is taken by value, so it ends with this call, before Bench reinstalls the game with
// graphics.
void MeasureLogic(support::HeldBattle battle, Json& report) {
    Samples logic;
    const int killsBefore = battle.Kills();
    for (int frame = 0; frame < kLogicFrames; ++frame) {
        const double start = ThreadSeconds();
        battle.Step();
        logic.Add((ThreadSeconds() - start) * kMilliseconds);
    }
    report.Set("logic_ms_p50", logic.Percentile(50));
    report.Set("logic_ms_p99", logic.Percentile(99));
    // Kills during the warm-up are subtracted. The cast keeps the fraction: 450 kills in 900
    // frames give 0.5, not 0.
    report.Set("kills_per_frame", Rounded(static_cast<double>(battle.Kills() - killsBefore) / kLogicFrames, 2));
    report.Set("rss_mb", Rounded(ResidentMegabytes(), 1));
}

/// Software GL draws on several threads, so `render_ms` is the clock's time and `render_cpu_ms` the sum of theirs.
void MeasureDrawing(support::HeldBattle& battle, Json& report) {
    Samples clock, cpu, drawCalls, triangles;
    // Frames -20 to -1 warm up and are drawn without being recorded; 0 to 59 are the 60 samples.
    for (int frame = -kWarmUpDraws; frame < kDrawnFrames; ++frame) {
        battle.Step();
        // The clocks start after the step, which keeps the logic out of the drawing times.
        const double clockStart = WallSeconds(), cpuStart = ProcessSeconds();
        Renderer::DrawFrame();
        Renderer::Finish();
        if (frame < 0) continue;
        clock.Add((WallSeconds() - clockStart) * kMilliseconds);
        cpu.Add((ProcessSeconds() - cpuStart) * kMilliseconds);
        drawCalls.Add(Renderer::Stats().drawCalls);
        triangles.Add(Renderer::Stats().triangles);
    }
    // The 100th percentile is the largest count in any recorded frame.
    report.Set("draw_calls", static_cast<int>(drawCalls.Percentile(100)));
    report.Set("triangles", static_cast<int>(triangles.Percentile(100)));
    report.Set("render_ms_p50", clock.Percentile(50));
    report.Set("render_cpu_ms_p50", cpu.Percentile(50));
}

/// GL calls do nothing in a thread without a context.
class SilentGraphics {
public:
    SilentGraphics() { eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT); }
    ~SilentGraphics() { eglMakeCurrent(display, surface, surface, context); }

private:
    // Members are initialised before the constructor's body runs, so these three still see the
    // context that it then releases. The destructor needs them to make it current again, with the
    // draw surface used for reading too.
    EGLDisplay display = eglGetCurrentDisplay();
    EGLSurface surface = eglGetCurrentSurface(EGL_DRAW);
    EGLContext context = eglGetCurrentContext();
};

/// The whole frame on the game's thread, logic included and GL left out. It is first drawn in earnest, which makes the
/// meshes and textures that it needs, and leaves the processor's cache as it is in the game.
void MeasureOwnWork(support::HeldBattle& battle, Json& report) {
    Samples own;
    for (int frame = 0; frame < kOwnFrames; ++frame) {
        const double stepStart = ThreadSeconds();
        battle.Step();
        const double stepped = ThreadSeconds() - stepStart;
        Renderer::DrawFrame();
        Renderer::Finish();

        // Lives until the end of the loop's pass, so the context is back before the next frame is
        // drawn in earnest.
        const SilentGraphics silence;
        const double drawStart = ThreadSeconds();
        Renderer::DrawFrame();
        // The drawing in earnest lies between the two timed parts and is not counted: a step of 2
        // ms and a silent drawing of 3 ms make a sample of 5 ms.
        own.Add((stepped + ThreadSeconds() - drawStart) * kMilliseconds);
    }
    report.Set("drawn_frame_own_ms_p50", own.Percentile(50));
    report.Set("drawn_frame_own_ms_p99", own.Percentile(99));
}

/// The robot plays the chapters in turn, with the menu between them.
Json MeasureMemory(support::Harness& game, int battles) {
    support::BootToBattle(game, {.strength = support::Strength::max});
    Json sizes = Json::MakeArray();
    for (int played = 1; played <= battles; ++played) {
        support::BattleRobot robot(game);
        robot.Play();
        robot.LeaveFinishScreen();
        support::WaitForScene(game, foundation::SceneType::MainMenu);
        // Read in the menu, once the battle has been left, so that the sizes are taken at the same
        // point each time and can be compared.
        sizes.Push(Rounded(ResidentMegabytes(), 1));
        // The remainder leads back to the first chapter after the last. With 3 chapters the
        // indices that follow battles 1, 2 and 3 are 1, 2 and 0.
        AppData::Instance()->SetCurrentChapter(played % static_cast<int>(AppData::Instance()->GetChapters().size()));
        MyScene::LoadGame();
        support::WaitForScene(game, foundation::SceneType::Game);
    }
    Json report;
    report.Set("rss_mb_after_each_battle", sizes);
    return report;
}

Json Bench(support::Harness& game, const Arguments& arguments) {
    if (arguments.Has("battles")) return MeasureMemory(game, arguments.Integer("battles", 0));

    Json report;
    support::BootTo(game, foundation::SceneType::MainMenu);
    // This is the processor time of the whole process so far, so it must be read before the battle
    // is built.
    report.Set("boot_ms", Rounded(ProcessSeconds() * kMilliseconds, 0));
    MeasureLogic(HoldBattle(game, arguments), report);

    // With --logic-only the second condition is not evaluated and nothing is reinstalled. If
    // graphics cannot be had, the report still holds the logic's figures.
    if (arguments.Has("logic-only") || !game.ReinstallWithGraphics()) return report;
    support::BootTo(game, foundation::SceneType::MainMenu);
    support::HeldBattle drawn = HoldBattle(game, arguments);
    MeasureDrawing(drawn, report);
    game.Shot("bench");
    MeasureOwnWork(drawn, report);
    return report;
}

const Command
    kBench({"bench",
            "Times a held battle at 4x speed, in which no tower kills if --undying; with --battles N, watches the "
            "memory over N whole battles",
            {{"enemies", "300 by default"},
             {"towers", "60 by default"},
             {"battles", "Watches the memory over that many whole battles instead"}},
            {{"logic-only", "Leaves out the drawing"}, {"undying", "No tower kills"}},
            Bench});

} // namespace
} // namespace playtest
