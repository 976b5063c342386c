#pragma once

#include "foundation/config/BuildConfig.h"

namespace app {

/// Facts about this build and its store, and the player's acceptance of the privacy policy.
class IAppService {
public:
    static constexpr const char* kAcceptedPolicyKey = "AcceptedPrivacyPolicy";

    virtual ~IAppService() = default;
    virtual bool HasEula() const = 0;
    /// Empty when the build has no entry for its store.
    virtual std::string GameStoreUrl() const = 0;
    virtual StoreType GetStoreType() const = 0;
    virtual int BundleVersion() const = 0;
    virtual void OpenEulaUrl() const = 0;
    virtual void OpenPrivacyPolicyUrl() const = 0;
    virtual void SetAsConfirmPolicy() = 0;
};

/// Answers from the build configuration's entry for its store.
class AppService : public IAppService {
public:
    bool HasEula() const override;
    std::string GameStoreUrl() const override;
    StoreType GetStoreType() const override;
    int BundleVersion() const override;
    void OpenEulaUrl() const override;
    void OpenPrivacyPolicyUrl() const override;
    void SetAsConfirmPolicy() override;
};

} // namespace app
