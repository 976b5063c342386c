#pragma once

#include "engine/core/Fields.h"

#include <memory>
#include <string>
#include <typeinfo>

namespace engine {

namespace detail {
std::shared_ptr<void>& CachedAsset(const std::string& path, const std::type_info& type);
void ReadAsset(const std::string& path, const Field& asset);
} // namespace detail

/// The record in an authored JSON file, named without its extension: `Asset<Chapter>("design/chapters/01")`.
/// Each file is read once a run, so all holders share one record. As a field it is written as that path.
template <class T>
class Asset {
public:
    Asset() = default;
    explicit Asset(std::string assetPath) : path(std::move(assetPath)) {
        std::shared_ptr<void>& cached = detail::CachedAsset(path, typeid(T));
        const bool isNew = !cached;
        if (isNew) cached = std::make_shared<T>();
        record = std::static_pointer_cast<T>(cached);
        if (isNew) detail::ReadAsset(path, detail::MakeField(*record));
    }

    explicit operator bool() const { return record != nullptr; }
    T* operator->() const {
        if (!record) throw std::logic_error("an asset field is empty");
        return record.get();
    }
    T& operator*() const { return *operator->(); }
    const std::shared_ptr<T>& Shared() const { return record; }
    const std::string& Path() const { return path; }

private:
    std::string path;
    std::shared_ptr<T> record;
};

template <class T>
struct Codec<Asset<T>> {
    static void Read(Asset<T>& asset, const Json& json, FieldReader& reader) {
        if (!reader.IsContent()) return; // Outside data never chooses which file is read.
        const std::string path = json.IsNull() ? "" : json.AsString();
        asset = path.empty() ? Asset<T>() : Asset<T>(path);
    }
    static Json Write(const Asset<T>& asset, JsonForm) { return asset.Path(); }
};

} // namespace engine
