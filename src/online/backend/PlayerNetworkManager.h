#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace data {
struct UserAccount;
struct UserProfile;
} // namespace data

namespace online {

class NetworkManager;

/// Signs the player in to the backend, and moves the two save roots to and from it.
class PlayerNetworkManager : public SceneSingleton<PlayerNetworkManager> {
public:
    static constexpr const char* ServiceName = "User";
    static constexpr const char* AccountKey = "Account";
    static constexpr const char* ProfileKey = "Profile";

    Task<bool> Login();
    Task<bool> LoginWithGoogle(std::string tokenId);

    /// Replaces in memory each root that the backend holds, and saves nothing. Always true.
    Task<bool> LoadDatahubFromServer();
    Task<std::shared_ptr<UserProfile>> LoadProfileFromServer();
    /// Despite its name, this loads the account.
    Task<std::shared_ptr<UserAccount>> SaveProfileToServer();
    Task<bool> SaveDatahubToServer();
    Task<bool> SaveProfileToSever();
    Task<bool> SaveAccountToSever();
    DateTime GetServerTime() const;

private:
    Ref<NetworkManager> networkManager;

    FIELDS(networkManager)
};

} // namespace online
