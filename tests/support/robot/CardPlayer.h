#pragma once

#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"

namespace battle {
class BaseTurret;
class DeckItemView;
class Road;
} // namespace battle

namespace support {

class BoardFinger;
class BoardSurvey;
class Harness;

/// The robot's way with an offer: it takes the card it wants most that can be played, and puts it on the board.
class CardPlayer {
public:
    CardPlayer(Harness& game, BoardFinger& finger, bool isIdle) : game(game), finger(finger), isIdle(isIdle) {}

    /// False when no card of the open offer could be played, nor a new offer be had.
    bool AnswerOffer();

private:
    bool Refresh();
    bool Play(engine::Ref<battle::DeckItemView> card, const BoardSurvey& board);
    bool Place(data::DeckItemType type, const BoardSurvey& board);
    bool PlaceAtAny(const std::vector<engine::Vec3>& spots);
    bool LayRoad(engine::Ref<battle::Road> piece, const BoardSurvey& board);
    bool MoveTower(const BoardSurvey& board);
    bool SwapTowers();
    bool TouchTower(const battle::BaseTurret& tower);
    bool Carry(engine::Vec3 cell);
    bool Confirm();

    Harness& game;
    BoardFinger& finger;
    bool isIdle;
};

} // namespace support
