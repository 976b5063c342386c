#pragma once

#include <string>

/// Whose progress the device's profile is, and what becomes of it when it passes to another player.
namespace online::CloudProfile {

/// The player with whom it was last settled. That changes only then, so that a game that is killed over the question
/// asks again. If it never was, he is whom `NoteOwner` found in it.
std::string Owner();
bool IsSettledWith(const std::string& playerId);
/// Due before anything else changes hands. After a kill, the profile itself tells whose it is; one of an earlier
/// version was the account's player's.
void EnsureOwner();
/// Due before a guest reckons in it: one that was never settled would then seem to be his.
void NoteOwner();
/// Due before another profile is written over it: until that is settled, it is not known which of them is there.
void ForgetOwner();
/// The profile on disk is his, and so what he had left here is out of date.
void SettleWith(const std::string& playerId);

/// Whether it holds the progress of somebody else, settled or not.
bool IsAnothers(const std::string& playerId);
/// Due before it passes to this player: if it is another's, it is stored for his return. Throws if the disk refuses.
void KeepForReturn(const std::string& nextPlayerId);

} // namespace online::CloudProfile
