#include "engine/Engine.h"
#include "engine/assets/Content.h"
#include "engine/core/Strings.h"
#include "engine/scene/Scenes.h"
#include "platform/Files.h"
#include "platform/Settings.h"
#include "platform/StartupError.h"
#include "platform/desktop/DesktopPlatform.h"
#include "sandbox/Sandbox.h"
#include "sandbox/online/CloudFolder.h"

#include <CLI/CLI.hpp>
#include <iostream>

namespace {

constexpr int kLargestSide = 16384;
constexpr auto kBootScene = "Init";

void ReadSize(const std::string& text, platform::DesktopOptions& options) {
    const auto sides = engine::Split(text, "x");
    const auto side = [&](size_t index) {
        const int64_t pixels = sides.size() == 2 ? engine::ParseInteger(sides[index]).value_or(0) : 0;
        if (pixels < 1 || pixels > kLargestSide) throw CLI::ValidationError("--size", "expected WxH, as in 540x960");
        return static_cast<int>(pixels);
    };
    options.width = side(0);
    options.height = side(1);
}

/// Beside the data folder, so that it outlasts a wipe as a real cloud would.
void PlaceSandboxCloud(platform::Platform& device) {
    if (!device.settings->Get(sandbox::CloudFolder::kSetting).empty()) return;
    const std::string dataFolder = std::filesystem::canonical(device.files->DataFolder());
    device.settings->Set(sandbox::CloudFolder::kSetting, dataFolder + "-cloud");
}

/// A program that was copied without them would open a window that stays dark.
void RequireGameFiles() {
    std::string missing;
    for (const std::filesystem::path& folder : {engine::Content::Folder(), engine::Content::BakedFolder()}) {
        std::error_code ignored;
        if (!std::filesystem::is_directory(folder, ignored)) missing += "\n  " + folder.string();
    }
    if (!missing.empty()) throw platform::StartupError("The game cannot start without these folders:" + missing);
}

void Play(platform::DesktopOptions options) {
    RequireGameFiles();
    options.defaultSettingsPath = engine::Content::Folder() / "settings.json";
    platform::Platform device = platform::MakeDesktopPlatform(options);
    PlaceSandboxCloud(device);
    sandbox::Install(device);
    engine::Engine game(device);
    engine::Scenes::Load(kBootScene);
    game.Run();
}

} // namespace

int main(int argc, char** argv) {
    platform::DesktopOptions options;
    bool showsErrorBox = false;
    CLI::App commandLine("Bastionfall, a tower-defence game");
    commandLine.add_option("--data-dir", options.dataFolder, "Where the saves go (default: the XDG data folder)");
    commandLine.add_option_function<std::string>(
        "--size", [&](const std::string& text) { ReadSize(text, options); }, "The window's size, as WxH");
    commandLine.add_flag("--error-box", showsErrorBox, "Also show in a box why the game cannot start");
    CLI11_PARSE(commandLine, argc, argv);

    try {
        Play(options);
    } catch (const std::exception& error) {
        std::cerr << error.what() << std::endl;
        if (showsErrorBox) platform::ShowErrorBox(error.what());
        return EXIT_FAILURE;
    }
    return EXIT_SUCCESS;
}
