/*
 * Installs a set of documents for the next launch, or has a running game read one reader's bytes.
 * Feed picks a helper by reader. A helper either puts the bytes where the game looks for that
 * document and runs the game's own loading code, or parses them directly; some also have the
 * result written back. BootForFeeding comes before the first Feed, since the helpers use the
 * running game's services.
 */
#include "support/readers/Readers.h"

#include "battle/flow/savedrun/SaveChapterController.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/files/DataSecurityManager.h"
#include "data/liveops/LiveOpsCampaignService.h"
#include "data/save/ProfileCompletion.h"
#include "engine/assets/Content.h"
#include "engine/core/Worker.h"
#include "foundation/services/AppServiceLocator.h"
#include "online/backend/AuthManager.h"
#include "online/backend/PlayerNetworkManager.h"
#include "online/cloudsave/RecoveryProfileSection.h"
#include "platform/Files.h"
#include "platform/common/FilePreferences.h"
#include "sandbox/online/FileRemoteValues.h"
#include "sandbox/online/FolderCloud.h"
#include "sandbox/store/Till.h"
#include "support/Boot.h"
#include "support/Harness.h"
#include "support/readers/CannedBackend.h"

namespace support {

using namespace engine;
using namespace data;
using battle::SaveChapterController;

namespace {

constexpr const char* kReceiptsFile = "sandbox/receipts.json";

// The checksum is applied after the text was changed, so a mutated save is not turned down for its
// signature before its JSON is read.
void WriteSave(const std::string& name, std::string_view json) {
    Device().files->Replace(name, DataSecurityManager::ApplyChecksum(json));
}

// Keeps one feed from leaving a file behind for the next, such as sandbox/receipts.json.damaged.
void DropDamagedCopy(const std::string& name) {
    Device().files->Delete(name + ".damaged");
}

void FeedSave(Harness& game, const std::string& name, std::string_view bytes) {
    // Queued work is finished first; a late write of the old state could otherwise replace the fed
    // file.
    Worker::Drain();
    WriteSave(name, bytes);
    game.Await(Hub().LoadFiles());
    CompleteProfile();
    // Saving runs the writing code on whatever the loading made of the bytes.
    game.Await(Hub().SaveAllFiles());
    DropDamagedCopy(name);
}

void FeedRun(std::string_view bytes) {
    SaveChapterController::SetLevelData(std::string(bytes));
    // A run that loads is stored again in the game's own form. One that does not load stays stored
    // as it was fed.
    if (const auto run = SaveChapterController::Load()) SaveChapterController::SetLevelData(ToJson(*run).Dump());
}

void FeedPreferences(std::string_view bytes) {
    // A file of its own, so that the running game's preferences stay as they are.
    const std::string name = "fed-preferences.json";
    Device().files->Replace(name, bytes);
    platform::FilePreferences preferences(Device().files, name);
    // Flipping the lowest bit gives a value other than the one read, 0 to 1 or 7 to 6, so there is
    // a change to flush.
    preferences.SetInt("fed", preferences.GetInt("fed") ^ 1);
    preferences.Flush();
    DropDamagedCopy(name);
}

void FeedRemoteValues(Harness& game, std::string_view bytes) {
    Device().files->Replace(sandbox::FileRemoteValues::kFileName, bytes);
    // The callbacks share ownership of the flag, so it stays valid even if one of them runs after
    // this function has left.
    const auto isActive = std::make_shared<bool>(false);
    Device().remoteValues->Fetch(0, [isActive](const std::string&) {
        Device().remoteValues->Activate([isActive](const std::string&) { *isActive = true; });
    });
    game.WaitUntil([&] { return *isActive; });
    // AppData reads the values only after their activation. The campaigns are asked for to run
    // their code on the new values, and the result is dropped.
    AppData::Instance()->FetchRemoteData(foundation::AppServiceLocator::Require<data::IRemoteConfigService>());
    data::LiveOpsCampaignService::GetActiveCampaigns();
}

void FeedBackendAnswer(Harness& game, std::string_view bytes) {
    // The same body answers both calls below, so the bytes are read as a sign-in and as stored
    // data. If the sign-in throws a JsonError, the second call is skipped.
    CannedBackend::Of(game.Device()).body = bytes;
    const Ref<online::PlayerNetworkManager> network = online::PlayerNetworkManager::Instance();
    try {
        game.Await(network->LoginWithGoogle("token"));
        game.Await(network->LoadDatahubFromServer());
    } catch (const JsonError&) {
        // A call ends so when the answer's data is not the record that it asked for.
    }
    CompleteProfile();
}

void FeedCloudProfile(std::string_view bytes) {
    try {
        online::ProfileSummary::Of(FromJsonText<UserProfile>(std::string(bytes)), CurrentAccount());
    } catch (const JsonError&) {
        // The cloud save goes on without a copy then.
    }
}

void FeedReceipts(std::string_view bytes) {
    Device().files->Replace(kReceiptsFile, bytes);
    sandbox::Till(Device().files).Unfinished();
    DropDamagedCopy(kReceiptsFile);
}

void FeedToken(std::string_view bytes) {
    // The token has to be stored before the manager is made, because the constructor is what reads
    // it.
    InstallOptionalDocument(Reader::token, std::string(bytes));
    const online::AuthManager readsItWhenMade;
}

} // namespace

// Does nothing for the other readers, whose documents InstallDocuments handles.
void InstallOptionalDocument(Reader reader, const std::string& text) {
    if (reader == Reader::cloud)
        sandbox::As<sandbox::FolderCloud>(Device().playServices).Folder().Write("UserProfile", text);
    if (reader == Reader::receipts) Device().files->Replace(kReceiptsFile, text);
    if (reader == Reader::token) Device().protectedStorage->SetString(online::AuthManager::StorageKey, text);
}

// The reinstall comes first, as it would wipe what was written before it. The run and the backend
// are set on the restarted game. Six documents must be present, since at() throws for a missing
// one; the cloud, the receipts and the token are not looked at.
void InstallDocuments(Harness& game, const Documents& documents) {
    game.Reinstall();
    WriteSave(DataHub::kProfileFileName, documents.at(Reader::profile));
    WriteSave(DataHub::kAccountFileName, documents.at(Reader::account));
    Device().files->Replace(kPreferencesFile, documents.at(Reader::preferences));
    Device().files->Replace(sandbox::FileRemoteValues::kFileName, documents.at(Reader::remote));
    game.Restart();
    SaveChapterController::SetLevelData(documents.at(Reader::run));
    CannedBackend::Install(game.Device(), documents.at(Reader::backend));
}

void BootForFeeding(Harness& game, const Documents& documents) {
    InstallDocuments(game, documents);
    Launch(game);
    // With no objects in the scene, no screen of the game reacts to the documents that are fed.
    Content::Provide("scenes/Nothing.xml", "<Scene/>");
    Scenes::Load("Nothing");
    game.Step(2);
}

void Feed(Harness& game, Reader reader, std::string_view bytes) {
    switch (reader) {
    case Reader::profile:
        return FeedSave(game, DataHub::kProfileFileName, bytes);
    case Reader::account:
        return FeedSave(game, DataHub::kAccountFileName, bytes);
    case Reader::run:
        return FeedRun(bytes);
    case Reader::preferences:
        return FeedPreferences(bytes);
    case Reader::remote:
        return FeedRemoteValues(game, bytes);
    case Reader::backend:
        return FeedBackendAnswer(game, bytes);
    case Reader::cloud:
        return FeedCloudProfile(bytes);
    case Reader::receipts:
        return FeedReceipts(bytes);
    case Reader::token:
        return FeedToken(bytes);
    }
}

} // namespace support
