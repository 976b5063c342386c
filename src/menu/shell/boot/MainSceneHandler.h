#pragma once

#include "data/cards/CardItems.h"
#include "data/enums/CurrencyType.h"
#include "data/enums/GameMode.h"
#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace data {
struct ChestRewardDTO;
struct ShopRedirectorData;
} // namespace data

namespace menu {

class MiniMidiMaxiController;
class OfferPackPopupManager;
class UpdateInfoPopupManager;

/// Leads the player through what the menu has to say on entry, one popup after another, and is the door through which
/// the rest of the game refreshes the menu's frame and opens its shared popups.
class MainSceneHandler : public SceneSingleton<MainSceneHandler> {
public:
    static constexpr int GuidePopupAnnouncementId = 1034;
    static constexpr float AnnounceChainIdleTimeoutSeconds = 3;

    void Boot();
    /// Whether the boot has reached its last step.
    bool HasBooted() const { return hasBooted; }
    /// Offers to resume an unfinished battle; the callback hears whether the player does.
    void CheckForSavedGame(std::function<void(bool)> onFinish = {});
    static void ApplySavedGameMode(GameMode mode);

    // These two do nothing in a scene without the menu's frame.
    /// Refreshes the header's counters and the bottom bar's badges.
    static void UpdateDetails();
    /// Counts the header up to a balance that already holds `amount`.
    static Task<> CurrencyIncresementAnimation(int amount, CurrencyType currency);

    static void ShowChestRewardView(ChestRewardDTO chestReward);
    static void ShowShopRedirectorPopup(const ShopRedirectorData& data);
    void ShowOfferPack(const std::string& productId, const std::string& source);
    static void ShowTurretMergeResult(const TurretItemPtr& item);
    static void ShowTurretMergeAllResult(const Cards<TurretItem>& items);
    static void ShowAbilityMergeResult(const AbilityItemPtr& item);
    static void ShowAbilityMergeAllResult(const Cards<AbilityItem>& items);

    void OnCreated() override { Instance(); }

private:
    Task<> BootSeq();
    void OpenEntryPopups();
    Task<> CelebrateBattle();
    void AnnounceNews();
    Task<> WaitForAnnounceChain();
    void TryShowGuidePopup();
    void ShowHint();

    Ref<UpdateInfoPopupManager> updateInfoPopupManager;
    Ref<OfferPackPopupManager> offerPackPopupManager;
    OptionalRef<MiniMidiMaxiController> miniMidiMaxiController;
    FIELDS(updateInfoPopupManager, offerPackPopupManager, miniMidiMaxiController)

    bool announceChainDone = false;
    bool hasBooted = false;
};

} // namespace menu
