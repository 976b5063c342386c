#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/CurrencyType.h"
#include "data/rewards/Reward.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"
#include <functional>
#include <optional>

namespace data {

/// How one granted or offered reward is shown.
struct RewardItemDTO {
    Sprite icon;
    Sprite background;
    /// Tint of the background; all zero means none.
    Color color = Color::Clear();
    std::optional<Price> price;
    /// A text key.
    std::string text;
    int amount = 0;
    RewardType rewardType = RewardType::None;
    /// The number of the turret or ability type that prints or cards belong to.
    std::optional<int> Index;
    /// Of a card.
    RarityType rank = RarityType::None;

    RewardItemDTO CopyWithoutPrice() const {
        RewardItemDTO copy = *this;
        copy.price.reset();
        return copy;
    }
};

using RewardItems = std::vector<RewardItemDTO>;

/// A header counter that is held back while a presentation counts rewards up.
struct CurrencyPresentationDTO {
    CurrencyType currencyType = CurrencyType::None;
    int64_t startAmount = 0;
    int64_t targetAmount = 0;
    bool isReleased = false;
};

/// One chest opening, as its presentation shows it.
struct ChestRewardDTO {
    RewardItems rewards;
    std::vector<CurrencyPresentationDTO> currencyPresentations;
    /// A deferred grant: run once, after the popup has entered, to obtain `rewards`.
    std::function<RewardItems()> rewardFactory;
    Sprite chestClosedIcon;
    Sprite chestOpenIcon;
    std::function<void()> action;
};

} // namespace data
