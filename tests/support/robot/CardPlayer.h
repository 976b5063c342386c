#pragma once

#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"

namespace data {
struct BaseItemData;
}
namespace battle {
class BaseTurret;
class DeckItemView;
class Road;
} // namespace battle

namespace support {

class BoardFinger;
class BoardSurvey;
class Harness;

/// `careless` takes the first upgrade or else the first tower, leaves it at the place that is offered, and uses no
/// ability. `idle` avoids towers, and puts those it must take far from the road.
ENUM(PlayStyle, sensible = 0, careless = 1, idle = 2)

/// The robot's way with an offer: it takes the card it wants most that can be played, and puts it on the board.
class CardPlayer {
public:
    CardPlayer(Harness& game, BoardFinger& finger, PlayStyle style) : game(game), finger(finger), style(style) {}

    /// False when no card of the open offer could be played, nor a new offer be had.
    bool AnswerOffer();

private:
    float ValueOf(const data::BaseItemData& card, const BoardSurvey& board) const;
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
    PlayStyle style;
};

} // namespace support
