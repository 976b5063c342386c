#pragma once

#include "data/design/shop/MiniMidiMaxiConfig.h"
#include "data/records/ShopRecords.h"

/// The life of the three-tier offer, as pure rules over its saved record. The changing ones say whether they did.
namespace economy::MiniMidiMaxiStateMachine {

bool Synchronize(MiniMidiMaxiSaveData& record, const MiniMidiMaxiConfig& config, int lastUnlockedChapter, DateTime now);
/// Starts the window of a ready offer.
bool Activate(MiniMidiMaxiSaveData& record, const MiniMidiMaxiConfig& config, DateTime now);
/// Whether a purchase may be started. One that has been paid is completed all the same.
bool CanPurchase(const MiniMidiMaxiSaveData& record, const std::string& sku, DateTime now);
void CompletePurchase(MiniMidiMaxiSaveData& record, const MiniMidiMaxiConfig& config, const std::string& sku,
                      DateTime now);
void MakeReady(MiniMidiMaxiSaveData& record);

} // namespace economy::MiniMidiMaxiStateMachine
