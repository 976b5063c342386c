#pragma once

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "support/EngineTest.h"

namespace support {

/// A test with the design data, the quest collector and a new player's completed profile, and no scene. The player
/// owns no card yet.
class PlayerFixture : public EngineTest {
protected:
    PlayerFixture();

    /// Quits, starts again on the same data folder and loads the saves.
    void RestartAndLoad(engine::TimeSpan away = {});
    /// The managers, on a device that has just started.
    void Boot();

    static data::AppData& App() { return *data::AppData::Instance(); }
    static int64_t Balance(data::CurrencyType type) { return data::Hub().GetCurrencyBalance(type); }
    static void Grant(data::CurrencyType type, int amount);

    // Each stores a new card and gives the stored record.
    static data::TurretItemPtr AddToDeck(data::TurretType type, data::RarityType rank = data::RarityType::Common,
                                         int level = 0);
    static data::AbilityItemPtr AddToDeck(data::AbilityType type, data::RarityType rank = data::RarityType::Common,
                                          int level = 0);
    static data::TurretItemPtr AddToCollection(data::TurretType type, data::RarityType rank = data::RarityType::Common,
                                               int level = 0);
    static data::AbilityItemPtr AddToCollection(data::AbilityType type,
                                                data::RarityType rank = data::RarityType::Common, int level = 0);
};

/// Cards as "Cannon Rare 3, Tesla Common 0", with their stored levels.
template <class Card>
std::string DescribeCards(const data::Cards<Card>& cards) {
    std::string text;
    for (const auto& card : cards) {
        text += fmt::format("{}{} {} {}", text.empty() ? "" : ", ", card->CardType(), card->rarityType, card->level);
    }
    return text;
}

} // namespace support
