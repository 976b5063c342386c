/*
 * Holds plain records for chests that unlock over time and for two counters kept beside a
 * date-time, saved through their FIELDS lists. An unlock's end is kept as a packed number, which
 * ActiveChest converts to and from a DateTime.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/enums/ChestType.h"
#include "foundation/Prelude.h"

namespace data {

/// One chest in a timed slot.
struct ActiveChest {
    data::ChestType ChestType = data::ChestType::None;
    float ratio = 1.0f;
    /// The end of the unlock as a packed date-time; 0 while it was never started.
    int64_t ChestSaveTimeBinary = 0;
    bool isSelected = false;
    bool rewardClaimed = false;
    bool isReady = false;
    int chapterIndex = 0;
    int waveIndex = 0;
    bool isFree = false;

    DateTime ChestSaveTime() const { return DateTime::FromBinary(ChestSaveTimeBinary); }
    void SetChestSaveTime(DateTime time) { ChestSaveTimeBinary = time.ToBinary(); }

    FIELDS(ChestType, ratio, ChestSaveTimeBinary, isSelected, rewardClaimed, isReady, chapterIndex, waveIndex, isFree,
           Computed("ChestSaveTime", ChestSaveTime()))
};

struct ChestListWrapper {
    static constexpr size_t kSlotCount = 4;

    std::vector<std::shared_ptr<ActiveChest>> Chests;

    // Drops null entries after loading, so that code walking the list can dereference its
    // pointers. Later chests move up, so a position may change across a load.
    void OnDeserialized() { std::erase(Chests, nullptr); }

    FIELDS(Chests)
};

struct DailyChestDeleteDto {
    int DeleteCount = 0;
    DateTime CurrentDateTime;

    FIELDS(DeleteCount, CurrentDateTime)
};

struct DailyChestSpeedUpDTO {
    int SpeedUpCount = 0;
    DateTime CurrentDateTime;

    FIELDS(SpeedUpCount, CurrentDateTime)
};

} // namespace data
