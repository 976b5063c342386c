/*
 * Starts the game on one altered document and plays on, to find content that it neither refuses
 * nor copes with. `TryAny` and `TrySweep` choose the mutations, and `Try` applies them to a
 * recorded sample, installs it among the intact ones and judges the errors logged during `Play`. A
 * known refusal passes, while any other error is thrown together with the mutations behind it.
 * `Try` works on copies of the samples, so changes do not pile up from one trial to the next.
 */
#include "support/readers/MutantTrial.h"

#include "app/NavigationManager.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "foundation/scene/MyScene.h"
#include "support/BattleRobot.h"
#include "support/Harness.h"
#include "support/MenuPlayer.h"
#include "support/Monkey.h"
#include "support/readers/SampleDocuments.h"

#include <algorithm>

namespace support {

using namespace engine;
using app::NavigationManager;

namespace {

constexpr int kMostMutations = 8;
constexpr double kLaunchSeconds = 3;
constexpr double kFightSeconds = 150;
constexpr double kMonkeyMinutes = 0.4;
constexpr const char* kResumeButton = "YesNoPopup/yes";
constexpr const char* kKeepCloudButton = "RecoveryProfilePopup/cloud/keep";
constexpr const char* kGiveUpTheBetterButton = "RecoveryProfilePopup/sure/confirm";

/// What the game logs about a document that it does not accept.
constexpr const char* kRefusals[] = {"Save file could not be read", "[RemoteConfig]",           "[AuthManager]",
                                     "[PlayerDataManager]",         "Could not log in",         "[BossLevel]",
                                     "Instance is missing Data",    "remote config is invalid", "purchase aborted",
                                     "OnFetchProfile failed",       "loading cloudData",        "loading gem data",
                                     "the game does not sell it"};

// The part may stand anywhere in the message, so a tag such as "[BossLevel]" covers every error
// that carries it.
bool IsRefusal(const std::string& error) {
    return std::ranges::any_of(kRefusals, [&](const char* part) { return error.find(part) != std::string::npos; });
}

/// A forced update is the one dead end that is meant.
bool IsAskedToUpdate() {
    return NavigationManager::Instance() &&
           NavigationManager::Instance()->IsOpenPopup(app::UIScreenName::NewUpdatePopup);
}

} // namespace

MutantTrial::MutantTrial(Harness& game) : game(game), samples(RecordSampleDocuments(game)) {}

void MutantTrial::TryAny(Reader reader, uint64_t seed) {
    Rng random(seed);
    Json document = Json::Parse(samples.at(reader));
    // The upper bound of the draw is left out, so this gives 1 to 8 mutations.
    std::vector<JsonMutation> mutations(random.Range(1, kMostMutations + 1));
    for (JsonMutation& mutation : mutations) {
        mutation = JsonMutation::Draw(document, random);
        // The next mutation is drawn from the document as changed so far, so its path exists
        // there. `Try` must therefore apply them in the same order.
        document = mutation.ApplyTo(document);
    }
    Try(reader, mutations);
}

// A caller can count `group` up from 0 until this returns false. The groups are built anew from
// the same sample, so an index keeps its meaning for a given `number`.
bool MutantTrial::TrySweep(Reader reader, int number, size_t group) {
    const auto groups = JsonMutation::Sweep(Json::Parse(samples.at(reader)), number);
    if (group >= groups.size()) return false;
    Try(reader, groups[group]);
    return true;
}

void MutantTrial::Try(Reader reader, const std::vector<JsonMutation>& mutations) {
    Json document = Json::Parse(samples.at(reader));
    std::string description = EnumName(reader);
    for (const JsonMutation& mutation : mutations) {
        document = mutation.ApplyTo(document);
        // The message shows at most 80 characters of a value, as a flooded document can be very
        // long.
        description += fmt::format(" {}={:.80}", mutation.path, mutation.value);
    }
    Log::Info("mutant: " + description);
    Documents documents = samples;
    documents[reader] = document.Dump();
    // Has to come before `Play`, which launches the game again and so has it read the documents.
    InstallDocuments(game, documents);
    InstallOptionalDocument(reader, documents[reader]);

    // Earlier errors are set aside, so only this trial's own are judged, and they are put back
    // before a failure is thrown.
    const std::vector<std::string> earlierErrors = std::exchange(game.errors, {});
    RunGuarded({}, [this] { Play(); });
    const std::vector<std::string> errors = std::exchange(game.errors, earlierErrors);
    if (IsAskedToUpdate()) return;
    const auto failure = std::ranges::find_if(errors, [](const std::string& error) { return !IsRefusal(error); });
    if (failure != errors.end()) throw std::runtime_error(fmt::format("With {}: {}", description, *failure));
}

void MutantTrial::Play() {
    foundation::MyScene::LoadInit();
    game.Wait(kLaunchSeconds);
    if (Finger::CanPress(kKeepCloudButton)) {
        Finger(game).Tap(kKeepCloudButton);
        game.Wait(kLaunchSeconds);
        // The second question need not come up, so its button is pressed only if it is there.
        if (Finger::CanPress(kGiveUpTheBetterButton)) Finger(game).Tap(kGiveUpTheBetterButton);
        game.Wait(kLaunchSeconds);
    }
    ResumeRun();
    // Its first turn begins in the battle and ends in the menu, where the second begins.
    Monkey monkey(game, false);
    monkey.Play(kMonkeyMinutes);
    monkey.Play(menuMinutes);
}

void MutantTrial::ResumeRun() {
    // An altered document may keep the game out of the menu or leave no run to resume; the monkey
    // then starts from wherever the game is.
    if (foundation::MyScene::GetCurrentScene() != foundation::SceneType::MainMenu ||
        !battle::SaveChapterController::HaveSave())
        return;
    MenuPlayer(game).SettleUntil(kResumeButton);
    Finger(game).TapWhenReady(kResumeButton);
    // The time for the fight counts from the tap that resumes it.
    const double end = Time::RealNow() + kFightSeconds;
    try {
        // Ends with the time limit at the latest. Only a stall is forgiven, and other exceptions
        // go on to the caller.
        BattleRobot(game).PlayUntil([end] { return Time::RealNow() >= end; });
    } catch (const BattleStall&) {
        // A board that makes no sense need not be playable, so long as it can be left.
    }
}

} // namespace support
