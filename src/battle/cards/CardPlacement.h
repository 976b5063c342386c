#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace battle {

class BaseTurret;
class BattleCamera;
class DeckItem;
class FlagPosition;
class GameManager;
class IPlaclable;
class TowerSwap;

/// Looks after the held item, be it a new card, a tower that is being moved or the rally flag, until it is placed or
/// cancelled.
class CardPlacement : public Component {
public:
    Ref<DeckItem> ItemCreation(const Prefab& prefab, Vec3 position, Quat rotation, bool searchPlacement);
    Ref<DeckItem> CreateSpike(const Prefab& prefab, Vec3 position);
    Ref<DeckItem> CreateExtraRange(const Prefab& prefab, Vec3 position);
    void MoveDeckItem(Ref<BaseTurret> turret);
    void SelectFlag();

    void AnimatedRotatePlace();
    void PlaceDeckItem(std::function<void(bool)> onResult, bool force);
    void CancelDeckItem();
    static void StopMoveAnimations();

private:
    void BeginEditing();
    void AnimateSpawnedDeckItem(Ref<DeckItem> item) const;
    void GuideTutorial(Ref<BaseTurret> turret);
    Task<> PlaceAndReport(std::function<void(bool)> onResult, bool force);
    Task<bool> Place(bool force);
    Task<> PlaceFlag();
    static void Register(Ref<IPlaclable> item);
    void CancelFlag();
    void PutBack(Ref<BaseTurret> turret);
    std::vector<Vec3> CellsToMark() const;

    Ref<GameManager> game;
    Ref<BattleCamera> camera;
    Ref<TowerSwap> swap;
    Ref<FlagPosition> flag;
    Ease rotationEase = Ease::OutBack;
    float rotationDuration = 0.2f;
    Ease deckItemSpawnEase = Ease::OutBack;
    float deckItemSpawnDuration = 0.25f;
    FIELDS(game, camera, swap, flag, rotationEase, rotationDuration, deckItemSpawnEase, deckItemSpawnDuration)

    /// Where the tower that is being moved stood; empty for any other item.
    std::optional<Vec3> mainPositionMove;
    Quat mainRotationMove = kNoRotation;
    bool isPlacing = false;
};

} // namespace battle
