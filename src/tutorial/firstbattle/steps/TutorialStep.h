#pragma once

#include "engine/scene/Component.h"
#include "tutorial/firstbattle/TutorialCamera.h"
#include "tutorial/firstbattle/TutorialController.h"
#include "tutorial/firstbattle/TutorialHand.h"
#include "tutorial/firstbattle/TutorialScreen.h"
#include "tutorial/firstbattle/TutorialSteps.h"
#include "tutorial/firstbattle/TutorialTiles.h"

namespace battle {
class DeckItem;
}

namespace tutorial {

/// What the scripts of the first battle share. Each is a component beside the controller, which starts it.
class TutorialStep : public Component {
public:
    void OnCreated() override;

protected:
    /// Nearer than this, an item stands on a tile.
    static constexpr float kOnTileDistance = 0.5f;
    /// A new step swallows touches this long, so that none meant for the battle answers it.
    static constexpr int kBlockedFrames = 20;

    /// Announces the step, and enters it once no other runs and the card offer of that number is the open one.
    Task<> EnterAtOffer(TutorialSteps step, int offer, bool applyCameraComposition);
    /// Has the player tap the offered card. The mask and the hand stay up.
    Task<> SelectCard(std::string textKey, int handDelayFrames = 0);
    /// Only listens; the button's own handlers have run by the time it ends.
    Task<> WaitForClick(Ref<Button> button, std::function<bool()> giveUp = {});
    /// The item of the card that was just tapped; empty if none comes.
    static Task<Ref<battle::DeckItem>> WaitForCurrentPlacingTurret();
    /// Until it is placed, an item that is let go off the island returns to where the taught drag begins.
    static Task<> KeepOnIsland(Ref<battle::DeckItem> item);
    /// Shows the drag, and waits until the player has touched near a tile and the item has come that near to one.
    Task<> WaitForDragToTile(Ref<battle::DeckItem> item, Vec3 tile, float reach);

    /// Whether the item is on a tile, or on its way to one.
    bool CheckIfInTiles(Ref<battle::DeckItem> item) const;
    /// It exists, and is not placed yet.
    static bool IsHeld(Ref<battle::DeckItem> item);
    /// Keeps the item's height.
    static void MoveDeckItemToWorldStart(Ref<battle::DeckItem> item, Vec3 position);

    void GuideDrag(Ref<battle::DeckItem> item, Vec3 tile);
    void GuideConfirm();
    void HideFocus();
    /// Takes down all guidance, gives the battle its controls back, and lets the next step in.
    void Finish();

    Ref<TutorialController> controller;
    Ref<TutorialCamera> camera;
    Ref<TutorialScreen> screen;
    Ref<TutorialHand> hand;
    Ref<TutorialTiles> tiles;

private:
    Task<> PointAtCardAfter(int frames);
};

} // namespace tutorial
