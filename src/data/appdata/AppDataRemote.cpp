/*
 * Pulls remotely configured values into the tables that AppData holds and answers small queries
 * from them. Fill wraps a table in a short-lived holder, and a fetch function writes through that
 * holder's SetData. The event list takes a longer path: it is stored as JSON in the device
 * preferences, and then specialEvents is told to reload. FetchRemoteData covers the whole set,
 * while FetchLiveEvents repeats just the events, the offer pack SKUs and the campaigns.
 */
#include "data/AppData.h"

#include "data/design/battle/DragConfig.h"
#include "data/design/battle/DrawConfig.h"
#include "data/design/battle/WaveBannerConfig.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/remote/AdConfig.h"
#include "data/design/remote/DeviceConfig.h"
#include "data/design/remote/GameSpeedConfig.h"
#include "data/design/remote/ProgressHolders.h"
#include "data/design/rewards/ChestResources.h"
#include "data/design/rewards/StartingRewards.h"
#include "data/design/shop/ShopResources.h"
#include "data/liveops/LiveOpsCampaignService.h"
#include "data/liveops/SpecialEvents.h"
#include "data/remote/LocalDataExtensions.h"
#include "data/remote/RemoteStringContainer.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace data {

namespace {

using namespace data::LocalDataExtensions;

/// Lets any table with a `SetData` stand as a holder, so that the tables stay plain records.
template <class Table, class Record>
class TableHolder : public ILocalData<Record> {
public:
    // The unnamed member pointer is never stored. It is there so that the compiler can deduce
    // Record from the signature of the table's SetData, which is why that method must not be
    // overloaded and must take a const reference.
    TableHolder(Table& table, void (Table::*)(const Record&)) : table(table) {}
    void SetData(const Record& data) override { table.SetData(data); }

private:
    // Held by reference, so the table must outlive the holder.
    Table& table;
};

// The holder lives on the stack and is gone when Fill returns, so a fetch function must not keep
// the reference for a later write.
template <class Table>
void Fill(Table& table, const Binding& fetch, IRemoteConfigService& service) {
    TableHolder holder(table, &Table::SetData);
    fetch(holder, service);
}

/// Keeps the remote event list on the device, where the live-ops campaigns read it too.
struct ActiveEventsSo {
    AppData& appData;

    // The preference is written before the reload starts, so that the reload begins with the new
    // list already stored.
    void SetData(const ActiveEvents& events) {
        Device().preferences->SetString(kActiveEventsPreference, ToJson(events).Dump());
        appData.LoadEventData();
    }
};

// Either source is enough to make an event active. The legacy check is consulted only when the
// special events say no.
bool IsEventActive(const SpecialEvents& events, EventType type) {
    return events.IsActive(type) || LiveOpsCampaignService::IsLegacyEventActive(type);
}

} // namespace

void AppData::FetchRemoteData(IRemoteConfigService& service) {
    ActiveEventsSo activeEventsSo{*this};
    // The overrides are needed only until they are applied further down, so their holder is a
    // local and not a member.
    OverrideWaveConfigLocalData OverrideWaveConfigHolder;

    Fill(enemyResources->enemyConfig, FetchEnemyConfig, service);
    Fill(*cardCurveConfig, FetchCardCurveConfig, service);
    Fill(*dragConfig, FetchDragConfigData, service);
    Fill(*bossLevelResources, FetchBossLevelData, service);
    Fill(*screenRecordConfigSo, FetchScreenRecordingData, service);
    Fill(*playerXpConfigSo, FetchXPConfigData, service);
    Fill(*chapterHealthModifierSo, FetchHpMultiplierData, service);
    Fill(activeEventsSo, FetchSpecialEventData, service);
    Fill(*updateInfoSo, FetchUpdateInfoData, service);
    Fill(*interstitialAdConfigSo, FetchInterstitialAdData, service);
    Fill(*gameSpeedConfigSo, FetchGameSpeedData, service);
    Fill(*initialRewardSo, FetchInitialRewardData, service);
    Fill(*tutorialRewardConfig, FetchTutorialRewardData, service);
    Fill(*drawChapterStaticData, FetchDrawCardData, service);
    Fill(*chunkRepository, FetchChunkData, service);
    Fill(shopResources->miniMidiMaxiConfig, FetchMiniMidiMaxiConfig, service);
    FetchEventOfferpackSKUData(*EventOfferPackSKUHolder, service);
    FetchLiveOpsCampaignsData(*LiveOpsCampaignsHolder, service);
    Fill(chestResources->chapterChestBonusConfig, FetchChapterChestBonusData, service);
    Fill(*waveBannerConfig, FetchWaveBannerData, service);
    Fill(OverrideWaveConfigHolder, FetchOverrideWaveConfigData, service);
    // Must come after the fetch above, which fills Value. Applied earlier, it would pass on the
    // holder's initial content instead of the fetched overrides.
    gameLevelResources->ApplyWaveOverrides(OverrideWaveConfigHolder.Value, *this);
    Fill(*sleepTimeoutConfig, FetchSleepTimeoutData, service);
    Fill(*wavePreviewConfig, FetchWavePreviewData, service);
}

// Refreshes the event data alone and leaves the balancing tables as they are, in the same order as
// the full fetch.
void AppData::FetchLiveEvents(IRemoteConfigService& service) {
    ActiveEventsSo activeEventsSo{*this};
    Fill(activeEventsSo, FetchSpecialEventData, service);
    FetchEventOfferpackSKUData(*EventOfferPackSKUHolder, service);
    FetchLiveOpsCampaignsData(*LiveOpsCampaignsHolder, service);
}

// Also reached through ActiveEventsSo when a fetch delivers events, so it can run in the middle of
// FetchRemoteData, before the SKU and campaign holders are refilled.
void AppData::LoadEventData() {
    Start(specialEvents->Reload());
}

const ScreenRecordConfig& AppData::ScreenRecordConfigData() const {
    return screenRecordConfigSo->Data;
}

const PlayerXpConfig& AppData::PlayerXpConfigData() const {
    return playerXpConfigSo->Data;
}

// Null when the holder has no update info. Otherwise the pointer leads into the holder's own data,
// so ask again after a fetch instead of keeping it.
const UpdateInfoDTO* AppData::UpdateInfoData() const {
    return updateInfoSo->Data ? &*updateInfoSo->Data : nullptr;
}

// Returns a copy, so a later fetch does not change a string that the caller already has.
std::string AppData::EventOfferPackSKU() const {
    return EventOfferPackSKUHolder->Value;
}

std::string AppData::LiveOpsCampaigns() const {
    return LiveOpsCampaignsHolder->Value;
}

float AppData::GetChapterHealthModifier(int chapterIndex) const {
    return chapterHealthModifierSo->GetModifier(chapterIndex);
}

bool AppData::IsWavePreviewEnabled(WavePreviewContext context) const {
    return wavePreviewConfig->IsEnabled(context);
}

int AppData::GetSleepTimeoutMode() const {
    return sleepTimeoutConfig->sleepMode;
}

bool AppData::isHalloweenEventActive() const {
    return IsEventActive(*specialEvents, EventType::Halloween);
}

bool AppData::isXMasEventActive() const {
    return IsEventActive(*specialEvents, EventType::Xmas);
}

bool AppData::IsBlackFridayEventEventActive() const {
    return IsEventActive(*specialEvents, EventType::BlackFriday);
}

} // namespace data
