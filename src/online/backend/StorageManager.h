#pragma once

#include "online/backend/AuthManager.h"

namespace online {

/// JSON documents on the backend, each under a key within a named service.
class IStorageManager {
public:
    using Texts = std::map<std::string, std::string>;

    virtual ~IStorageManager() = default;

    template <class T>
    Task<bool> Save(std::string serviceName, std::string key, const T& data) {
        Json dataMap;
        dataMap.Set(std::move(key), ToJson(data));
        return SaveMany(std::move(serviceName), std::move(dataMap));
    }
    /// `dataMap` is an object, with a member for each document.
    virtual Task<bool> SaveMany(std::string serviceName, Json dataMap) = 0;

    /// Null when the document is missing or unreadable, or the request failed.
    template <class T>
    Task<std::shared_ptr<T>> Load(std::string serviceName, std::string key) {
        std::shared_ptr<T> value;
        const auto read = [&value](const std::string& text) { value = std::make_shared<T>(FromJsonText<T>(text)); };
        co_await LoadText(std::move(serviceName), std::move(key), read);
        co_return value;
    }
    /// The JSON texts by key; nothing when the request failed.
    virtual Task<std::optional<Texts>> LoadMany(std::string serviceName, std::vector<std::string> keys) = 0;

protected:
    /// Hands the document's text, if there is one, to `read`, and logs what that throws.
    virtual Task<> LoadText(std::string serviceName, std::string key, std::function<void(const std::string&)> read) = 0;
};

/// Stores the documents compressed, on the player-progress service.
class StorageManager : public Object, public IStorageManager {
public:
    explicit StorageManager(std::shared_ptr<IAuthManager> authManager) : authManager(std::move(authManager)) {}

    Task<bool> SaveMany(std::string serviceName, Json dataMap) override;
    Task<std::optional<Texts>> LoadMany(std::string serviceName, std::vector<std::string> keys) override;

private:
    Task<> LoadText(std::string serviceName, std::string key, std::function<void(const std::string&)> read) override;
    Task<std::optional<PlayerProgressionDTO>> Fetch(std::string debugName, std::vector<std::string> fullKeys);

    std::shared_ptr<IAuthManager> authManager;
};

} // namespace online
