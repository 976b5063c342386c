#pragma once

#include "foundation/Prelude.h"

namespace data {

/// What makes a session be recorded: the remote value "ScreenRecordConfig".
struct ScreenRecordConfig {
    int SessionToRecord = 0;
    int ScreenRecordTime = 0;
    int RecordChance = 0;
    int ScreenRecordNoInputFor = 0;
    int ScreenRecordLoseChapter = 0;
    FIELDS(SessionToRecord, ScreenRecordTime, RecordChance, ScreenRecordNoInputFor, ScreenRecordLoseChapter)

    static ScreenRecordConfig Default() { return {1, 60, 30, 30, 1}; }
};

struct ScreenRecordConfigSo {
    ScreenRecordConfig Data = ScreenRecordConfig::Default();

    void SetData(const ScreenRecordConfig& data) { Data = data; }
};

/// The remote value "sleep_timeout".
struct SleepTimeoutDTO {
    int sleepMode = 0;
    FIELDS(sleepMode)
};

/// Whether the screen may dim during a battle.
struct SleepTimeoutConfig {
    static constexpr int GetNeverSleepMode() { return -1; }
    static constexpr int GetSystemSettingMode() { return -2; }

    int sleepMode = GetSystemSettingMode();
    FIELDS(sleepMode)

    void SetData(const SleepTimeoutDTO& data) { sleepMode = data.sleepMode; }
};

} // namespace data
