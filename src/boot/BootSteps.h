#pragma once

#include "foundation/Prelude.h"

namespace boot {
class StartupQueue;
}

/// The steps that the boot scene, the loading scene and `GameInitializer` have in common.
namespace boot::BootSteps {

/// The save has been given its roots in this run, so the loading scene need not boot by itself.
bool HasBootData();

void LoadFromProjectResources();
/// Queues the task that reads the save files, and tells the player of one that is damaged or cannot be read.
void QueueLoadLocalData(StartupQueue& queue, std::function<void()> onLoaded);
/// Queues the steps that complete the profile and start what works on it; they run side by side.
void QueuePlayerDataSteps(StartupQueue& queue);
/// Also serves a boot whose lists failed, so that the next scene has a profile to work on.
void EnsurePlayerData();

/// True only the first time on a device, when `isFarsi` is recorded.
bool ClaimFirstLanguageChoice(bool isFarsi);
/// Waits for the texts and puts them into the profile's language.
Task<> WaitForLocalization();
/// Makes the language the profile's and the game's, and saves.
void AdoptLanguage(const std::string& code);

/// Store products, audio, subscriptions and offline earnings. Each fails alone.
void StartBuiltInSystems();
/// Signs in to the platform's play services.
void SignIn(std::function<void()> onFinished);
/// Gives the profile the tutorial's cards, and saves.
void PrepareForTutorial();

} // namespace boot::BootSteps
