#pragma once

#include "platform/PlayServices.h"
#include "sandbox/StandIn.h"
#include "sandbox/online/CloudFolder.h"

namespace sandbox {

/// Game services that sign everybody in and keep each saved game as a file. `failing` refuses every request.
class FolderCloud : public StandIn, public platform::PlayServices, public platform::SavedGames {
public:
    explicit FolderCloud(std::shared_ptr<CloudFolder> folder) : folder(std::move(folder)) {}

    bool needsInteractiveSignIn = false;
    bool savedGamesAvailable = true;
    bool readsFail = false;
    bool commitsFail = false;
    /// Empty, because no backend could verify one.
    std::string idToken;
    /// How many commits have been asked for and not yet answered.
    int commitsInFlight = 0;

    CloudFolder& Folder() { return *folder; }

    void Activate(bool) override {}
    void SignInSilently(std::function<void(platform::SignInStatus)> onAnswer) override;
    void SignInInteractively(std::function<void(platform::SignInStatus)> onAnswer) override;
    std::string PlayerId() const override { return signedIn ? folder->player : ""; }
    std::string IdToken() const override { return signedIn ? idToken : ""; }
    SavedGames* SavedGamesClient() override { return signedIn && savedGamesAvailable ? this : nullptr; }

    void List(std::function<void(std::optional<std::vector<std::string>>)> onListed) override;
    void Open(const std::string& name, std::function<void(bool)> onOpened) override;
    void Read(const std::string& name, std::function<void(std::optional<std::string>)> onRead) override;
    void Commit(const std::string& name, std::string bytes, std::string description,
                std::function<void(bool)> onCommitted) override;

private:
    void SignIn(bool accepted, std::function<void(platform::SignInStatus)> onAnswer);

    std::shared_ptr<CloudFolder> folder;
    bool signedIn = false;
};

} // namespace sandbox
