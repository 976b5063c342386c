#pragma once

#include <functional>
#include <string>

namespace platform {

/// Small values kept by key between runs. Reading a key as another type than it was set with gives the fallback.
/// Main thread only.
class Preferences {
public:
    virtual ~Preferences() = default;

    virtual bool HasKey(const std::string& key) const = 0;
    virtual std::string GetString(const std::string& key, const std::string& fallback = {}) const = 0;
    virtual int GetInt(const std::string& key, int fallback = 0) const = 0;
    virtual float GetFloat(const std::string& key, float fallback = 0) const = 0;

    virtual void SetString(const std::string& key, const std::string& value) = 0;
    virtual void SetInt(const std::string& key, int value) = 0;
    virtual void SetFloat(const std::string& key, float value) = 0;
    virtual void DeleteKey(const std::string& key) = 0;
    virtual void DeleteAll() = 0;

    /// Writes the changes to disk, for what must be there before the game goes on; false if that failed, in which case
    /// the next flush tries again. A slow disk takes a quarter of a second.
    virtual bool Flush() = 0;
    /// The same as a job for another thread, which throws if it fails. It never undoes a later flush.
    virtual std::function<void()> PrepareFlush() = 0;
};

} // namespace platform
