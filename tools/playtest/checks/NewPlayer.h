#pragma once

#include "data/AppData.h"
#include "data/save/ProfileCompletion.h"

namespace playtest {

/// The game's data with a new player's profile, for the checks that ask the game's own rules.
inline engine::Ref<data::AppData> DataOfNewPlayer() {
    if (!data::AppData::IsExist()) engine::SceneObject::Create("Managers")->AddComponent<data::AppData>();
    data::CompleteProfile();
    return data::AppData::Instance();
}

} // namespace playtest
