/*
 * Declares a key-value store whose getters and setters work at once on a JSON object in memory,
 * while loading and saving go through a shared folder and answer later. A caller initializes,
 * waits for the sign-in to be reported, and then loads.
 */
#pragma once

#include "engine/core/Json.h"
#include "platform/CloudValues.h"
#include "sandbox/StandIn.h"
#include "sandbox/online/CloudFolder.h"

namespace sandbox {

/// A cloud key-value store that is one JSON file. `failing` refuses every request.
class FolderCloudValues : public StandIn, public platform::CloudValues {
public:
    explicit FolderCloudValues(std::shared_ptr<CloudFolder> folder) : folder(std::move(folder)) {}

    // Makes Load report false and keep the current values, while Save still works.
    bool loadsFail = false;

    CloudFolder& Folder() { return *folder; }

    void Initialize(Listener newListener) override;
    bool IsSignedIn() const override { return signedIn; }
    std::string PlayerId() const override { return signedIn ? folder->player : ""; }
    void Load() override;
    void Save(std::function<void(bool)> onSaved) override;
    std::string GetString(const std::string& key, const std::string& fallback) const override;
    int GetInt(const std::string& key, int fallback) const override;
    void SetString(const std::string& key, const std::string& value) override { values.Set(key, value); }
    void SetInt(const std::string& key, int value) override { values.Set(key, value); }

private:
    bool ReadValues();

    std::shared_ptr<CloudFolder> folder;
    // Replaced by Initialize and used again by Load, which has no callback of its own.
    Listener listener;
    // Starts as an object, so keys can be set before the first load.
    engine::Json values = engine::Json::MakeObject();
    bool signedIn = false;
};

} // namespace sandbox
