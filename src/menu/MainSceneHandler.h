#pragma once

#include "data/enums/CurrencyType.h"
#include "data/enums/GameMode.h"
#include "data/records/CardItems.h"
#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace engine {
class Button;
}

namespace data {
struct ChestRewardDTO;
struct ShopRedirectorData;
} // namespace data

namespace menu {

class MiniMidiMaxiController;
class OfferPackPopupManager;
class UpdateInfoPopupManager;

/// Leads the player through what the menu has to say on entry, one popup after another, and keeps the menu from taking
/// touches while more is to come. It is also the door through which the rest of the game refreshes the menu's frame and
/// opens its shared popups.
class MainSceneHandler : public SceneSingleton<MainSceneHandler> {
public:
    static constexpr int GuidePopupAnnouncementId = 1034;
    static constexpr float AnnounceChainIdleTimeoutSeconds = 3;

    /// Raised at the boot's last step, before the menu takes touches: the moment to queue another window. Whoever has
    /// one tells it beforehand by `ExpectMoreAfterBoot`.
    static inline Event<> OnBooted;
    void ExpectMoreAfterBoot(bool isDue) { isMoreDueAfterBoot = isDue; }

    void Boot();
    /// Whether the boot has reached its last step.
    bool HasBooted() const { return hasBooted; }
    /// An offer that greets the player may come up where he was about to tap: until he can have read its price, that
    /// button rests.
    void RestUnaskedPrice(Ref<Button> price) const;
    /// Offers to resume an unfinished battle; the callback hears whether the player does.
    void CheckForSavedGame(std::function<void(bool)> onFinish = {});
    static void ApplySavedGameMode(GameMode mode);

    /// Refreshes the header's counters and the bottom bar's badges, if the scene has them.
    static void UpdateDetails();
    /// The same, the collection, and the shop's chests, which may have got a key.
    static void RefreshHoldings();

    /// For whoever taps on after a window of the chests: "Battle" lies where it was.
    static void LetBattleWait();

    static void ShowChestRewardView(ChestRewardDTO chestReward);
    static void ShowShopRedirectorPopup(const ShopRedirectorData& data);
    static void ShowSubscriptions();
    void ShowOfferPack(const std::string& productId, const std::string& source);
    static void ShowTurretMergeResult(const TurretItemPtr& item);
    static void ShowTurretMergeAllResult(const Cards<TurretItem>& items);
    static void ShowAbilityMergeResult(const AbilityItemPtr& item);
    static void ShowAbilityMergeAllResult(const Cards<AbilityItem>& items);

    void OnCreated() override { Instance(); }

private:
    Task<> BootSeq();
    void OpenEntryPopups();
    void OfferTripleDeal();
    Task<> CelebrateBattle();
    bool HasMoreToSay() const;
    void AnnounceNews();
    Task<> WaitForAnnounceChain();
    void TryShowGuidePopup();
    void ShowHint();

    Ref<UpdateInfoPopupManager> updateInfoPopupManager;
    Ref<OfferPackPopupManager> offerPackPopupManager;
    OptionalRef<MiniMidiMaxiController> miniMidiMaxiController;
    /// Lies between the menu and its popups.
    Ref<Button> hold;
    FIELDS(updateInfoPopupManager, offerPackPopupManager, miniMidiMaxiController, hold)

    bool mayOffer = true;
    bool announceChainDone = false;
    bool hasBooted = false;
    bool isMoreDueAfterBoot = false;
};

} // namespace menu
