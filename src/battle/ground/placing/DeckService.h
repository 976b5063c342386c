#pragma once

#include "foundation/Prelude.h"

namespace battle {

class IPlaclable;

/// Holds the card item in the player's hand, and the board position last given to it.
class IDeckService {
public:
    virtual ~IDeckService() = default;
    virtual Ref<IPlaclable> DeckItem() const = 0;
    virtual Vec3 CurrentDeckPos() const = 0;
    virtual void SetDeckItem(Ref<IPlaclable> item) = 0;
    virtual void SetCurrentDeckPos(Vec3 position) = 0;
    void ClearCurrentDeckPos() { SetCurrentDeckPos(Vec3(0)); }
    /// The held item has been sent somewhere since it was taken up.
    bool HasCurrentDeckPos() const { return CurrentDeckPos() != Vec3(0); }
};

class DeckService final : public IDeckService {
public:
    Ref<IPlaclable> DeckItem() const override { return deckItem; }
    Vec3 CurrentDeckPos() const override { return currentDeckPos; }
    void SetDeckItem(Ref<IPlaclable> item) override { deckItem = item; }
    void SetCurrentDeckPos(Vec3 position) override { currentDeckPos = position; }

private:
    Ref<IPlaclable> deckItem;
    Vec3 currentDeckPos{0};
};

} // namespace battle
