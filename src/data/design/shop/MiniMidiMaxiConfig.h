#pragma once

#include "data/enums/ShopTypes.h"
#include "foundation/Prelude.h"
#include <optional>

namespace data {

ENUM(MiniMidiMaxiRewardKind, Gem = 0, Blueprint = 1, RandomBlueprint = 2, GoldenKey = 3, CoinToken = 4)

struct MiniMidiMaxiRewardDefinition {
    MiniMidiMaxiRewardKind kind = MiniMidiMaxiRewardKind::Gem;
    std::string displayName;
    float amount = 0.0f;
    FIELDS(kind, displayName, amount)
};

struct MiniMidiMaxiTierConfig {
    MiniMidiMaxiTierId id = MiniMidiMaxiTierId::Mini;
    std::string displayName;
    std::string sku;
    /// Shown when the store gives no price.
    std::string fallbackPrice;
    Color accentColor{0, 1, 1, 1};
    std::vector<MiniMidiMaxiRewardDefinition> rewards;
    /// What the `All` tier bundles.
    std::vector<MiniMidiMaxiTierId> includedTiers;
    FIELDS(id, displayName, sku, fallbackPrice, accentColor, rewards, includedTiers)
};

/// The remote value "mini_midi_maxi_config".
struct MiniMidiMaxiRemoteConfig {
    bool isEnabled = false;
    int unlockAfterCompletedChapter = 0;
    float activeDurationDays = 0.0f;
    float cooldownDays = 0.0f;
    FIELDS(isEnabled, unlockAfterCompletedChapter, activeDurationDays, cooldownDays)

    bool IsValid(std::string& error) const;
};

/// The three-tier limited-time offer.
struct MiniMidiMaxiConfig {
    bool isEnabled = true;
    int unlockAfterCompletedChapter = 0;
    float activeDurationDays = 0.0f;
    float cooldownDays = 0.0f;
    std::string title;
    std::string subtitle;
    /// The chest whose look presents the bought rewards.
    std::string rewardPresentationChestSku;
    /// Where the offer is authored.
    std::string sheetUrl;
    std::vector<MiniMidiMaxiTierConfig> tiers;
    FIELDS(isEnabled, unlockAfterCompletedChapter, activeDurationDays, cooldownDays, title, subtitle,
           rewardPresentationChestSku, sheetUrl, tiers)

    /// Raised when a remote value has been applied.
    Event<> Changed;

    const MiniMidiMaxiTierConfig* GetTier(MiniMidiMaxiTierId id) const;
    void SetData(const MiniMidiMaxiRemoteConfig& data);
    /// Leaves the first problem in `error`.
    bool IsValid(std::string& error) const;
};

} // namespace data
