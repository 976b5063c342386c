#include "platform/common/FilePreferences.h"

#include "platform/Files.h"
#include "platform/common/Cipher.h"

#include <iostream>
#include <nlohmann/json.hpp>

namespace platform {

FilePreferences::FilePreferences(std::shared_ptr<Files> folder, std::string name, std::string key)
    : files(std::move(folder)), fileName(std::move(name)), cipherKey(std::move(key)) {
    const auto bytes = files->Read(fileName);
    if (!bytes || Decode(*bytes)) return;
    std::cerr << fileName << " is damaged; it is kept as " << files->MoveAside(fileName, "damaged") << ".\n";
}

FilePreferences::~FilePreferences() {
    Flush();
}

template <class T>
T FilePreferences::Get(const std::string& key, T fallback) const {
    const auto found = values.find(key);
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
}

std::string FilePreferences::GetString(const std::string& key, const std::string& fallback) const {
    return Get(key, fallback);
}

int FilePreferences::GetInt(const std::string& key, int fallback) const {
    return Get(key, fallback);
}

float FilePreferences::GetFloat(const std::string& key, float fallback) const {
    return Get(key, fallback);
}

void FilePreferences::Set(const std::string& key, Value value) {
    if (const auto found = values.find(key); found != values.end() && found->second == value) return;
    values[key] = std::move(value);
    ++changes;
}

void FilePreferences::DeleteKey(const std::string& key) {
    if (values.erase(key) > 0) ++changes;
}

void FilePreferences::DeleteAll() {
    values.clear();
    ++changes;
}

bool FilePreferences::Flush() {
    try {
        PrepareFlush()();
        return true;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return false;
    }
}

std::function<void()> FilePreferences::PrepareFlush() {
    if (written->changes == changes) return [] {};
    written->prepared = changes;
    return [files = files, name = fileName, bytes = Encode(), changes = changes, written = written] {
        const std::lock_guard lock(written->writing);
        if (written->changes >= changes || written->prepared > changes) return;
        files->Replace(name, bytes);
        written->changes = changes;
    };
}

bool FilePreferences::Decode(const std::string& bytes) {
    const auto text = cipherKey.empty() ? bytes : Unseal(cipherKey, bytes);
    if (!text) return false;
    const auto object = nlohmann::json::parse(*text, nullptr, false);
    if (!object.is_object()) return false;
    for (const auto& [key, value] : object.items()) {
        if (value.is_string()) values[key] = value.get<std::string>();
        if (value.is_number_integer()) values[key] = value.get<int>();
        if (value.is_number_float()) values[key] = value.get<float>();
    }
    return true;
}

std::string FilePreferences::Encode() const {
    auto object = nlohmann::json::object();
    for (const auto& [key, value] : values) {
        std::visit([&](const auto& held) { object[key] = held; }, value);
    }
    const std::string text = object.dump(1, ' ', false, nlohmann::json::error_handler_t::replace);
    return cipherKey.empty() ? text : Seal(cipherKey, text);
}

} // namespace platform
