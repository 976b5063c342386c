#pragma once

#include "app/time/TimeScaleHandler.h"
#include "battle/camera/GameplayCameraCompositionConfig.h"
#include "battle/flow/GameState.h"
#include "data/enums/CardTypes.h"
#include "data/enums/DeckItemTypes.h"
#include "engine/tween/Ease.h"
#include "foundation/Observer.h"
#include "foundation/Prelude.h"

namespace engine {
class Camera;
}
namespace data {
struct ChapterConfig;
}

namespace battle {

class BaseAbility;
class BaseBooster;
class BaseTurret;
class BattleBoot;
class BattleCamera;
class BattleEnd;
class BattlePowers;
class BoardInput;
class CameraController;
class CardOffers;
class CardPlacement;
class DeckItem;
class DragManager;
class ICameraService;
class IDeckService;
class IDragService;
class IKillable;
class IPlaclable;
class ISelectionService;
class TowerSwap;
enum class GameUIState : int32_t;

/// Owns the battle's state, and is the front door to the rest of its running: the components beside it do the work.
class GameManager : public SceneSingleton<GameManager> {
public:
    // Testers can switch these off.
    bool offersCards = true;
    bool spawnsWaves = true;

    static constexpr const char* StackDebugPrefix = "[STACK_DEBUG]";
    static constexpr int ReviveAmount = 2;

    int ReviveCounter = 0;
    std::map<BoosterType, int> BoosterUsageCount{{BoosterType::ExtraCard, 0}, {BoosterType::Chicken, 0}};
    /// The suggestions earned in this battle.
    int totalCardSuggestCount = 0;
    /// The new hands bought in this battle, by which the next one's price is set.
    Observer<int> cardRefreshCount;
    /// A placed tower is being moved.
    bool isInMoveState = false;
    /// The item of the card that is being dragged out of the hand.
    Ref<battle::DeckItem> CurrentSpawnedItem;

    // The state. Listeners run at once, also for an unchanged value, and may set it again.
    battle::GameState GameState() const { return gameState.Value(); }
    Observer<battle::GameState>& GameStateObserver() { return gameState; }
    template <class Owner, class Listener>
    void Subscribe(Owner* owner, Listener listener) {
        gameState.onChange.Subscribe(owner, std::move(listener));
    }
    void Unsubscribe(const Object* owner) { gameState.onChange.Unsubscribe(owner); }
    /// Does nothing once the battle is won or lost. A fallen hall leaves only the revive or the end.
    void SetState(battle::GameState state);
    bool IsChapterEnd() const { return IsFinal(GameState()); }
    bool IsTutorial() const { return isTutorial; }
    /// Null until the boot has chosen it.
    const ChapterConfig* CurrentChapter() const;
    /// The board stands and the waves have been started.
    bool IsBooted() const;
    void MarkFirstCardInteraction() { trackApplicationFocusChanges = false; }

    // The camera and the board services.
    Ref<Camera> MainCamera() const;
    Ref<battle::CameraController> CameraController() const;
    void FocusOnSelectedDeckItem(Ref<Component> item, GameplayCameraCompositionEvent event);
    void FocusOnWavePreview(Vec3 position);
    void ShowWholeBoard();
    void FocusOnWaveIndicator(Vec3 position, Vec2 viewportDirection);
    void LockCamera();
    void UnlockCamera();
    battle::DragManager& DragManager() const { return *dragManager; }
    IDragService& DragService() const { return *dragService; }
    IDeckService& DeckService() const { return *deckService; }
    ICameraService& CameraService() const { return *cameraService; }
    ISelectionService& SelectionService() const { return *selectionService; }
    bool IsDragHold() const;
    void OnDragStarted() { UpdateDragState(true); }
    void OnDragEnds() { UpdateDragState(false); }
    void UpdateDragState(bool isDragging);
    void EnableDraggingItem();
    void DisableDraggingItem();

    // Placing cards. At the zero position an item looks for a place itself.
    Ref<IPlaclable> DeckItem() const;
    void SetDeckItem(Ref<IPlaclable> item);
    Ref<battle::DeckItem> CreateDeckItem(const Prefab& item, Vec3 position);
    /// Without the search, as for a saved run, the item keeps this rotation.
    Ref<battle::DeckItem> CreateDeckItem(const Prefab& item, Vec3 position, Quat rotation, bool searchPlacement);
    Ref<battle::DeckItem> CreateRoadItem(const Prefab& item, Vec3 position) { return CreateDeckItem(item, position); }
    Ref<battle::DeckItem> CreateExtraItems(const Prefab& item, Vec3 position) { return CreateDeckItem(item, position); }
    Ref<battle::DeckItem> CreateSpike(const Prefab& item, Vec3 position);
    Ref<battle::DeckItem> CreateExtraRange(const Prefab& item, Vec3 position);
    /// Starts placing the held item; `onResult` hears whether it was placed. A forced placing is over on return.
    void PlaceDeckItem(std::function<void(bool)> onResult = {}, bool force = false);
    /// Whether the ok button would place the held item, or swap the chosen towers.
    bool CanConfirm() const;
    /// The text that says why it would not.
    std::string_view Refusal() const;
    void AnimatedRotatePlace();
    void CancelDeckItem();
    void SelectFlag();
    void SetExtraField(std::vector<Vec3> tiles);
    static void GenericScaleAnimation(Ref<Transform> target, Vec3 scale, float duration, Ease ease);

    // Placed items and the input modes.
    void ChangeUIState(GameUIState mode);
    bool HasSelectedDeckItem() const;
    void DeselectDeckItem();
    void SwapDeckItem();
    /// False when the two chosen towers cannot change places.
    bool SwapTurrets();
    void MoveDeckItem(Ref<BaseTurret> turret);

    // Card offers.
    bool HasCardInQueue() const { return RemainCardSuggestCount() > 0; }
    int RemainCardSuggestCount() const;
    void SuggestCards();
    void ShowSuggestCards();
    void DoneSuggestCard();
    void RefreshCards();
    void ShowCheatSuggestCards(const std::vector<std::string>& keys);

    // Abilities and boosters.
    const std::vector<Ref<BaseAbility>>& SelectedAbilities() const;
    const std::vector<Ref<BaseBooster>>& SelectedBoosters() const;
    void SelectAbility(AbilityType type);
    void CancelSelectedAbiliy(AbilityType type);
    void SelectBooster(BoosterType type);
    void ResetAbilitiesCooldown();
    void DeactivateAbilities();

    // The end and the revive.
    float ReviveDamage() const;
    /// The active enemies, then the bosses.
    std::vector<Ref<IKillable>> FindExistingEnemies() const;
    void InstantKillAllEnemies();
    bool IsMainhallAlive() const;
    void LogMainHallDestruction() const;
    void LogChapterAbort() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnAppFocus(bool hasFocus) override;
    void OnAppQuit() override;

private:
    friend class BattleBoot;

    void OnChangeState();
    void EnterPlay();
    void TakeOutOfHand();

    bool isTutorial = false;
    Ref<BattleBoot> boot;
    Ref<BattleCamera> camera;
    Ref<CardPlacement> placement;
    Ref<CardOffers> offers;
    Ref<BoardInput> input;
    Ref<TowerSwap> swap;
    Ref<BattlePowers> powers;
    Ref<BattleEnd> end;
    FIELDS(isTutorial, boot, camera, placement, offers, input, swap, powers, end)

    Observer<battle::GameState> gameState;
    /// Time runs only in play and through the moment of victory.
    app::TimeHold standstill;
    bool trackApplicationFocusChanges = false;
    std::shared_ptr<battle::DragManager> dragManager;
    std::shared_ptr<IDragService> dragService;
    std::shared_ptr<IDeckService> deckService;
    std::shared_ptr<ICameraService> cameraService;
    std::shared_ptr<ISelectionService> selectionService;
};

} // namespace battle
