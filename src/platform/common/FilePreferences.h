#pragma once

#include "platform/Preferences.h"

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <variant>

namespace platform {

class Files;

/// Preferences kept as one JSON object in the data folder. A damaged file is kept aside, and the store starts empty.
class FilePreferences : public Preferences {
public:
    /// With a `cipherKey`, the file is encrypted.
    FilePreferences(std::shared_ptr<Files> files, std::string fileName, std::string cipherKey = {});
    /// Flushes.
    ~FilePreferences() override;

    bool HasKey(const std::string& key) const override { return values.contains(key); }
    std::string GetString(const std::string& key, const std::string& fallback = {}) const override;
    int GetInt(const std::string& key, int fallback = 0) const override;
    float GetFloat(const std::string& key, float fallback = 0) const override;
    void SetString(const std::string& key, const std::string& value) override { Set(key, value); }
    void SetInt(const std::string& key, int value) override { Set(key, value); }
    void SetFloat(const std::string& key, float value) override { Set(key, value); }
    void DeleteKey(const std::string& key) override;
    void DeleteAll() override;
    bool Flush() final;
    std::function<void()> PrepareFlush() final;

private:
    using Value = std::variant<std::string, int, float>;
    /// Shared with the jobs that write.
    struct Written {
        std::mutex writing;
        /// How many of the changes the file holds.
        std::atomic<int> changes = 0;
        /// How many it will hold once the newest job has run, to which the older ones leave the write.
        std::atomic<int> prepared = 0;
    };

    template <class T>
    T Get(const std::string& key, T fallback) const;
    void Set(const std::string& key, Value value);
    bool Decode(const std::string& bytes);
    std::string Encode() const;

    std::shared_ptr<Files> files;
    std::string fileName;
    std::string cipherKey;
    std::map<std::string, Value> values;
    int changes = 0;
    std::shared_ptr<Written> written = std::make_shared<Written>();
};

} // namespace platform
