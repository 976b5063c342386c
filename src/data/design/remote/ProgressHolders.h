/*
 * Wraps remotely tuned values in holders whose SetData takes the remote form, so an update changes
 * the content while the holder stays in place.
 */
#pragma once

#include "data/design/remote/ChapterHealthModifier.h"
#include "data/design/remote/PlayerXpConfig.h"
#include "data/design/remote/UpdateInfoDTO.h"

namespace data {

struct PlayerXpConfigSo {
    // Starts from the shipped tuning, so it is usable before SetData is called.
    PlayerXpConfig Data = PlayerXpConfig::Default();
    FIELDS(Data)

    void SetData(const PlayerXpConfigDTO& data) { Data = PlayerXpConfig::From(data); }
};

struct ChapterHealthModifierSo {
    ChapterHealthModifier Data;
    FIELDS(Data)

    void SetData(const ChapterHpMultiplierDTO& data) { Data.AssignHealthModifier(data); }
    void ReplaceData(const ChapterHpMultiplierDTO& data) { Data.ReplaceHealthModifier(data); }
    float GetModifier(int chapterIndex) const { return Data.GetModifier(chapterIndex); }
    ChapterHpMultiplierDTO ToDto() const { return Data.ToDto(); }
};

struct UpdateInfoSo {
    // Empty until the first SetData, so readers must check it.
    std::optional<UpdateInfoDTO> Data;

    void SetData(const UpdateInfoDTO& data) { Data = data; }
};

} // namespace data
