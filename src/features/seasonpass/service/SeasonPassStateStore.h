#pragma once

#include "data/records/SeasonPassProfileState.h"

namespace features {

/// Where the season's state lives. It remembers a save that has not succeeded yet.
class ISeasonPassStateStore {
public:
    virtual ~ISeasonPassStateStore() = default;
    /// Null without a profile. A load replaces it, so never keep it across a wait.
    virtual SeasonPassProfileState* State() const = 0;
    virtual bool HasPendingSave() const = 0;
    virtual void MarkDirty() = 0;
    /// True when the state was written; until then a save is pending.
    virtual Task<bool> SaveAsync() = 0;
    /// True when nothing is pending any more.
    Task<bool> RetryPendingSaveAsync();
};

/// Keeps the state in the player's profile.
class DataHubSeasonPassStateStore : public ISeasonPassStateStore {
public:
    SeasonPassProfileState* State() const override;
    bool HasPendingSave() const override { return hasPendingSave; }
    void MarkDirty() override { hasPendingSave = true; }
    Task<bool> SaveAsync() override;

private:
    bool hasPendingSave = false;
};

} // namespace features
