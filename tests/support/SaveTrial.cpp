/*
 * Presses random menu controls against a file store that keeps a copy of each profile written,
 * then compares each save with the one before. A round of `Play` returns to the menu, draws new
 * faults, taps one control and checks what was saved. The press counts, the last save and the name
 * of the last press carry over between rounds, so a failure can say which press came before it.
 * The recorder has to be in place before the boot, or the game would start on the device's own
 * files.
 */
#include "support/SaveTrial.h"

#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/files/DataSecurityManager.h"
#include "engine/core/Strings.h"
#include "engine/core/Worker.h"
#include "platform/common/FolderFiles.h"
#include "sandbox/StandIn.h"
#include "support/Boot.h"
#include "support/Harness.h"
#include "support/Monkey.h"

#include <atomic>

namespace support {

using namespace engine;
using data::DataHub;

namespace {

constexpr float kLongestRest = 1.5f;
constexpr float kChanceOfAFault = 0.2f;
/// They change with every payment, whatever it buys.
constexpr const char* kBookkeeping[] = {"QuestsStats", "QuestsCollectionData", "TotalPlayTimeInSeconds"};

/// A spin's ticket may buy nothing, by right.
bool IsPayment(const std::string& key) {
    return key.starts_with("spent") && key != "spentSpinTicket";
}

// Only growth counts: a counter that goes from 100 to 150 is a payment, while an equal or lower
// one is not.
bool HasPaid(const Json& before, const Json& after) {
    return std::ranges::any_of(after.Keys(), [&](const std::string& key) {
        return IsPayment(key) && after[key].AsNumber() > before[key].AsNumber();
    });
}

// Two profiles with the same text here differ at most in payment counters and bookkeeping.
// `spentSpinTicket` is no payment, so it stays in the text.
std::string HoldingsOf(const Json& profile) {
    Json holdings;
    for (size_t i = 0; i < profile.Keys().size(); ++i) {
        const std::string& key = profile.Keys()[i];
        if (!IsPayment(key) && std::ranges::find(kBookkeeping, key) == std::end(kBookkeeping))
            holdings.Set(key, profile.Items()[i]);
    }
    return holdings.Dump();
}

} // namespace

class SaveTrial::Recorder : public platform::FolderFiles {
public:
    using FolderFiles::FolderFiles;

    // A full disk throws before anything is written, and a profile is kept only once the real
    // write has returned, so `saves` holds nothing that failed.
    void Replace(const std::string& name, std::string_view bytes) override {
        if (isFull) throw platform::FileError("the disk is full");
        FolderFiles::Replace(name, bytes);
        if (name == DataHub::kProfileFileName) saves.emplace_back(bytes);
    }

    // Atomic because the trial may flip it while a background write runs. `saves` has no such
    // guard, so it is read only after `Worker::Drain`.
    std::atomic<bool> isFull = false;
    std::vector<std::string> saves;
};

SaveTrial::SaveTrial(Harness& game, uint64_t seed) : game(game), finger(game), random(seed) {
    recorder =
        std::make_shared<Recorder>(game.Device().files->PathOf("trial"), platform::FolderFiles::Durability::Cached);
    game.Device().files = recorder;
    BootForMonkey(game, MonkeyProfile::Late);
}

void SaveTrial::Play(int pressCount) {
    for (int press = 0; press < pressCount; ++press) {
        ReturnToMenu();
        recorder->isFull = random.Value() < kChanceOfAFault;
        BreakServices();
        PressSomething();
        CheckSaves();
    }
    // These errors follow from the faults set above. All others stay for whoever reads the
    // harness.
    std::erase_if(game.errors, [](const std::string& error) {
        return Contains(error, "the disk is full") || Contains(error, "is set to fail");
    });
}

void SaveTrial::ReturnToMenu() {
    // Whatever the last press opened in the menu stays open, so the next one can go deeper.
    if (foundation::MyScene::GetCurrentScene() == foundation::SceneType::MainMenu) return;
    foundation::MyScene::LoadMenu();
    WaitForScene(game, foundation::SceneType::MainMenu);
}

void SaveTrial::BreakServices() {
    for (const auto& service : game.Device().pollables) {
        if (const auto standIn = std::dynamic_pointer_cast<sandbox::StandIn>(service))
            standIn->failing = random.Value() < kChanceOfAFault;
    }
}

/// Of what was pressed least.
void SaveTrial::PressSomething() {
    std::vector<Ref<SceneObject>> controls = Finger::Pressable();
    if (controls.empty()) return game.Wait(1);
    const auto count = [this](const Ref<SceneObject>& control) { return presses[control->Describe()]; };
    // With counts of 0, 0 and 3, only the first two controls stay in the draw. Controls with the
    // same description share a count.
    const int least = count(*std::ranges::min_element(controls, {}, count));
    std::erase_if(controls, [&](const auto& control) { return count(control) > least; });
    const Ref<SceneObject> chosen = controls[random.Range(0, int(controls.size()))];
    lastPress = chosen->Describe();
    ++presses[lastPress];
    finger.Tap(Finger::PointOn(chosen));
    game.Wait(random.Range(0.0f, kLongestRest));
}

void SaveTrial::CheckSaves() {
    Worker::Drain();
    // The exchange empties the list, so each save is checked once.
    for (const std::string& text : std::exchange(recorder->saves, {})) {
        const Json save = Json::Parse(data::DataSecurityManager::EnsureChecksum(text).value());
        // The first save has nothing to be compared with. Goods that arrive only in the next save
        // come too late, as neighbours are compared.
        if (!lastSave.IsNull() && HasPaid(lastSave, save) && HoldingsOf(lastSave) == HoldingsOf(save))
            throw std::runtime_error("a save holds a payment without its goods, after " + lastPress);
        lastSave = save;
    }
}

} // namespace support
