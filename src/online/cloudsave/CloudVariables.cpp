#include "online/cloudsave/CloudVariables.h"

#include "foundation/Prelude.h"
#include "foundation/encoding/ChunkStore.h"
#include "foundation/encoding/Compression.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/CloudValues.h"

namespace online::CloudVariables {
namespace {

/// The keys of one document, and what the log calls it.
struct Layout {
    std::string name;
    std::string logName;
    std::vector<std::string> chunkKeys;

    std::string VersionKey() const { return name + "_Ver"; }
    std::string CountKey() const { return name + "_ChunkCount"; }
    std::string ChecksumKey() const { return name + "_Checksum"; }
};

Layout LayoutOf(ESaveJsonKey document) {
    const bool isAccount = document == ESaveJsonKey::UserAccount;
    Layout layout =
        isAccount ? Layout{"Account", "Account", {"UserAccount"}} : Layout{"Profile", "profile", {"Profile_0"}};
    for (int i = 1; i < MaxChunks; ++i)
        layout.chunkKeys.push_back(isAccount ? fmt::format("UserAccount{}", i + 1) : fmt::format("Profile_{}", i));
    return layout;
}

std::optional<std::string> JoinChunks(const platform::CloudValues& values, const Layout& layout, size_t count) {
    std::string joined;
    for (size_t i = 0; i < count; ++i) {
        const std::string chunk = i < layout.chunkKeys.size() ? values.GetString(layout.chunkKeys[i], "") : "";
        if (chunk.empty()) {
            BetterDebug::Log("{} chunk {} is missing — partial sync, returning null.", layout.name, i);
            return std::nullopt;
        }
        joined += chunk;
    }
    return joined;
}

} // namespace

bool Write(platform::CloudValues& values, ESaveJsonKey document, const std::string& text) {
    const Layout layout = LayoutOf(document);
    const std::string encoded = GzipBase64::CompressToBase64(text);
    const std::string checksum = ChunkStore::Sha256(encoded);
    const std::vector<std::string> chunks = ChunkStore::Split(encoded, ChunkSize);
    if (chunks.size() > layout.chunkKeys.size()) {
        BetterDebug::LogError(fmt::format("{} too large! {} chunks needed but max is {}. Data not saved.", layout.name,
                                          chunks.size(), layout.chunkKeys.size()));
        return false;
    }

    const auto version = static_cast<int>(values.GetInt(layout.VersionKey(), 0) + 1u);
    values.SetInt(layout.VersionKey(), version);
    values.SetInt(layout.CountKey(), static_cast<int>(chunks.size()));
    values.SetString(layout.ChecksumKey(), checksum);
    for (size_t i = 0; i < layout.chunkKeys.size(); ++i) {
        values.SetString(layout.chunkKeys[i], i < chunks.size() ? chunks[i] : "");
    }
    BetterDebug::Log("Cloud save {}: {} chunks, ver={}, checksum={}", layout.logName, chunks.size(), version, checksum);
    return true;
}

std::optional<std::string> Read(const platform::CloudValues& values, ESaveJsonKey document) {
    const Layout layout = LayoutOf(document);
    const int count = values.GetInt(layout.CountKey(), 0);
    if (count < 1 || count > MaxChunks) {
        BetterDebug::Log("{} invalid ({}), skipping cloud load.", layout.CountKey(), count);
        return count == 0 ? std::optional<std::string>("") : std::nullopt;
    }
    const auto encoded = JoinChunks(values, layout, count);
    if (!encoded) return std::nullopt;
    if (ChunkStore::Sha256(*encoded) != values.GetString(layout.ChecksumKey(), "")) {
        BetterDebug::LogError(layout.name +
                              " checksum mismatch — data may be corrupt or partially synced. Returning null.");
        return std::nullopt;
    }
    std::string text = GzipBase64::DecompressFromBase64(*encoded);
    BetterDebug::Log("Cloud load {} success: ver={}, {} chunks{}", layout.logName,
                     values.GetInt(layout.VersionKey(), 0), count, document == ESaveJsonKey::UserProfile ? " ," : "");
    return text;
}

} // namespace online::CloudVariables
