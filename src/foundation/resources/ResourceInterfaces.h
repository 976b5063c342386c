#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/Content.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Prefab.h"
#include "foundation/Errors.h"

#include <any>
#include <variant>

namespace foundation {

struct ResourceData;
struct SpriteCollection;

using Variable = std::variant<std::string, float, int>;
using VariableTable = std::map<std::string, Variable, std::less<>>;

class IResourceConfig {
public:
    virtual ~IResourceConfig() = default;
    /// Integer variables are held shifted left by this, so that their form in memory is not their visible value.
    virtual int ShiftCount() const = 0;
    virtual bool IsPreloadBundles() const = 0;
};

class IResourceLoader {
public:
    virtual ~IResourceLoader() = default;
    /// Calls back on the main thread; with null when there is no asset.
    virtual void LoadResourceAsync(std::function<void(const ResourceData*)> onLoaded) = 0;
};

/// Lets remote configuration override variables.
class IRemoteDataHandler {
public:
    virtual ~IRemoteDataHandler() = default;
    virtual void RegisterData(const VariableTable& variables) = 0;
    /// `kind` is the index of the stored value's type in `Variable`.
    virtual std::optional<Variable> TryGetValue(std::string_view key, size_t kind) = 0;
    virtual engine::Task<> SetupRemoteDataAsync() = 0;
};

class IVariableDatabase {
public:
    virtual ~IVariableDatabase() = default;

    /// A `Prefab` or one of the collections. Nothing for an object of another type, or, with an error, a missing key.
    template <class T>
    std::optional<T> GetDataObject(std::string_view key) const {
        const T* object = std::any_cast<T>(FindDataObject(key));
        return object ? std::optional<T>(*object) : std::nullopt;
    }

    /// `T`'s default for a missing key. Throws `TypeError` for a variable of another kind.
    template <class T>
    T GetVariable(std::string_view variableKey) const {
        const std::optional<Variable> value = FindVariable(variableKey);
        if (!value) return T();
        if (!std::holds_alternative<T>(*value)) throw TypeError(std::string(variableKey) + " is of another kind");
        return std::get<T>(*value);
    }

private:
    virtual const std::any* FindDataObject(std::string_view key) const = 0;
    virtual std::optional<Variable> FindVariable(std::string_view key) const = 0;
};

class ISpriteDatabase {
public:
    virtual ~ISpriteDatabase() = default;

    /// These two log a missing key, and throw `TypeError` for an object that is no sprite collection.
    virtual engine::Sprite GetSpriteFromCollection(std::string_view key, int index) const = 0;
    /// -1 for a missing key.
    virtual int SpriteCollectionItemCount(std::string_view key) const = 0;

    virtual engine::Sprite GetPersistSprite(std::string_view key) const = 0;
    virtual const SpriteCollection* FindSpriteCollection(std::string_view key) const = 0;
};

/// Packaged content by path. All content ships with the game, so no bundle is ever known or downloaded.
class IContentDatabase {
public:
    virtual ~IContentDatabase() = default;

    engine::Event<const std::string&> OnContentDownloadComplete;
    engine::Event<const std::string&> OnContentDownloadFailed;
    void DownloadStop(const std::string& bundleName) const { OnContentDownloadFailed(bundleName); }

    /// Whether there is a data object of that name.
    virtual bool IsContentLoaded(std::string_view name) const = 0;

    /// A `Prefab`, a `Sprite` or an `Asset<Record>`; empty when there is none at the path.
    template <class T>
    T GetContent(const std::string& name) const {
        if constexpr (requires(T content) { content.Exists(); }) {
            return T(name).Exists() ? T(name) : T();
        } else {
            return engine::Content::Exists(name + ".json") ? T(name) : T();
        }
    }
    template <class T>
    engine::Task<T> GetContentAsync(std::string name) const {
        co_await engine::NextFrame();
        co_return GetContent<T>(name);
    }
    /// Frees a record that nobody holds. Templates and pictures stay for the run.
    void UnloadContent(std::string_view name) const { engine::Content::Unload(name); }

    float DownloadProgress(std::string_view) const { return -1; }
    void ForceStartDownload(std::string_view) const {}
    bool IsBundleDownloaded(std::string_view) const { return false; }
    void RemoveBundle(std::string_view) const {}
    bool IsBundleExist(std::string_view) const { return false; }
    bool IsBundleLoaded(std::string_view) const { return false; }
    /// Calls back at once, with false for "not loaded".
    void LoadBundleAsync(std::string_view, const std::function<void(bool)>& onDone = {}) const {
        if (onDone) onDone(false);
    }
};

} // namespace foundation
