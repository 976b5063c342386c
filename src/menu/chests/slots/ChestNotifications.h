#pragma once

#include "data/records/ChestRecords.h"

// The local notification that a chest has finished unlocking. Neither call ever throws.
namespace menu {

/// Made of saved fields, so that it holds across a restart. It includes the end time: cancel before that changes.
std::string GetChestNotifId(const ActiveChest& chest);
void ScheduleChestNotification(const ActiveChest& chest);
void CancelChestNotification(const ActiveChest& chest);

} // namespace menu
