#include "online/backend/StorageManager.h"

#include "engine/core/Strings.h"
#include "foundation/encoding/Compression.h"
#include "online/backend/BackendServices.h"
#include "online/backend/RequestRetry.h"

#include <algorithm>

namespace online {
namespace {

constexpr auto kTag = "[StorageManager]";

std::string FullKey(const std::string& serviceName, const std::string& key) {
    return serviceName + "." + key;
}

PlayerProgressionDTO Encode(const std::string& serviceName, const Json& dataMap) {
    PlayerProgressionDTO request;
    for (const std::string& key : dataMap.Keys()) {
        try {
            NamespaceData record;
            record.Namespace = FullKey(serviceName, key);
            record.DocumentBase64 = StringCompressionExtensions::CompressAndEncode(dataMap[key].Dump());
            request.namespaces.push_back(std::move(record));
        } catch (const std::exception& error) {
            BetterDebug::LogError(fmt::format("{} Failed to serialize data for key {}: {}", kTag, key, error.what()));
        }
    }
    return request;
}

} // namespace

Task<bool> StorageManager::SaveMany(std::string serviceName, Json dataMap) {
    const PlayerProgressionDTO request = Encode(serviceName, dataMap);
    if (request.namespaces.empty()) {
        BetterDebug::LogWarning(fmt::format("{} No valid data to save.", kTag));
        co_return false;
    }
    BetterDebug::Log("{} Sending save request for {} items...", kTag, request.namespaces.size());
    const auto send = [&request] { return PlayerProgressService::Instance().SaveProfile(request); };
    const auto response = co_await ExecuteRequestWithRetry<PlayerProgressionDTO>(authManager, kTag, "Save", send);
    co_return response.IsSuccess();
}

Task<std::optional<IStorageManager::Texts>> StorageManager::LoadMany(std::string serviceName,
                                                                     std::vector<std::string> keys) {
    for (std::string& key : keys)
        key = FullKey(serviceName, key);
    const auto stored = co_await Fetch("LoadMany", keys);
    if (!stored) co_return std::nullopt;

    Texts texts;
    for (const NamespaceData& record : stored->namespaces) {
        if (record.DocumentBase64.empty()) continue;
        try {
            std::string text = StringCompressionExtensions::DecompressAndDecode(record.DocumentBase64);
            texts[ReplaceAll(record.Namespace, serviceName + ".", "")] = std::move(text);
        } catch (const std::exception& error) {
            BetterDebug::LogError(fmt::format("{} Error decoding {}: {}", kTag, record.Namespace, error.what()));
        }
    }
    co_return texts;
}

Task<> StorageManager::LoadText(std::string serviceName, std::string key,
                                std::function<void(const std::string&)> read) {
    const std::string fullKey = FullKey(serviceName, key);
    const auto stored = co_await Fetch("Load", {fullKey});
    if (!stored) co_return;

    const auto record = std::ranges::find(stored->namespaces, fullKey, &NamespaceData::Namespace);
    if (record == stored->namespaces.end() || record->DocumentBase64.empty()) {
        BetterDebug::LogWarning(fmt::format("{} No data found for key: {}", kTag, fullKey));
        co_return;
    }
    try {
        read(StringCompressionExtensions::DecompressAndDecode(record->DocumentBase64));
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("{} Error deserializing {}: {}", kTag, key, error.what()));
    }
}

Task<std::optional<PlayerProgressionDTO>> StorageManager::Fetch(std::string debugName,
                                                                std::vector<std::string> fullKeys) {
    const auto send = [&fullKeys] { return PlayerProgressService::Instance().LoadProfile(fullKeys); };
    const auto response = co_await ExecuteRequestWithRetry<PlayerProgressionDTO>(authManager, kTag, debugName, send);
    co_return response.result;
}

} // namespace online
