/*
 * Answers one card offer by pressing the game's own buttons and touching the board. AnswerOffer
 * values the offered cards and tries them from the most wanted down; Play takes a card up, Place
 * chooses how to lay it, and Carry and Confirm bring it to a cell and accept it. A pressed button
 * is not yet a success: whether a card was played is read from the count of cards the game has
 * left. One board survey serves all attempts at an offer.
 */
#include "support/robot/CardPlayer.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/roads/Road.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/hand/DeckItemView.h"
#include "battle/ui/hand/DeckUI.h"
#include "data/CurrentSave.h"
#include "engine/ui/controls/Button.h"
#include "support/Harness.h"
#include "support/robot/BoardFinger.h"
#include "support/robot/BoardSurvey.h"
#include "support/robot/CardJudgement.h"

#include <ranges>

namespace support {

using namespace battle;

namespace {

constexpr int kMostTries = 6;
constexpr int kQuarterTurns = 4;
constexpr double kSettleSeconds = 0.3;
constexpr double kUnfoldSeconds = 0.6;
constexpr double kPlacingSeconds = 3;

GameManager& Manager() {
    return *GameManager::Instance();
}

DeckUI& Hand() {
    return *GameUI::Instance()->GetDeckUI();
}

/// It rises by one with each card that is played.
int CardsPlayed() {
    // With 10 suggestions in total and 7 remaining this gives 3. Play compares two readings, so
    // only the difference matters.
    return Manager().totalCardSuggestCount - Manager().RemainCardSuggestCount();
}

} // namespace

bool CardPlayer::AnswerOffer() {
    const BoardSurvey board;
    std::vector<std::pair<float, Ref<DeckItemView>>> cards;
    // Data and view are paired by slot, so both lists must run in the same order.
    for (size_t slot = 0; slot < Hand().CardItemsData().size(); ++slot) {
        const BaseItemData& card = *Hand().CardItemsData()[slot];
        cards.emplace_back(ValueOf(card, board), Hand().DeckItems()[slot]);
    }
    // Stable, so equal values keep the order of the hand: of two upgrades worth 8 to a careless
    // player, the first is tried first.
    std::ranges::stable_sort(cards, std::greater(), [](const auto& card) { return card.first; });

    // Returns true with no card played, because a new offer now stands in place of this one. A
    // careless player never gets here, as none of his values is below 3.5.
    if (cards.at(0).first < kPoorCardValue && Hand().CalculateRefreshCost() == 0 && Refresh()) return true;
    for (const auto& [value, card] : cards) {
        // If the play failed but the game has left the offer, the other cards can no longer be
        // chosen, so the loop must end here too.
        if (Play(card, board) || Manager().GameState() != GameState::SuggestCard) return true;
    }
    // Unlike the refresh above, this one may cost gems.
    return Refresh();
}

float CardPlayer::ValueOf(const BaseItemData& card, const BoardSurvey& board) const {
    if (style == PlayStyle::careless) return CarelessValueOfCard(card);
    return style == PlayStyle::idle ? IdleValueOfCard(card) : ValueOfCard(card, board);
}

bool CardPlayer::Refresh() {
    if (Hub().GetCurrencyBalance(CurrencyType::Gem) < Hand().CalculateRefreshCost()) return false;
    if (!finger.Press(Hand().RefreshButton())) return false;
    game.Wait(kUnfoldSeconds);
    return true;
}

bool CardPlayer::Play(Ref<DeckItemView> card, const BoardSurvey& board) {
    const int played = CardsPlayed();
    const DeckItemType type = card->ItemType();
    if (!finger.Press(card->ButtonItem())) return false;
    game.Wait(kUnfoldSeconds);
    // A card that works at once has already raised the count. If the offer is still open instead,
    // nothing was taken up. Only when neither holds is there something to place.
    if (CardsPlayed() > played || Manager().GameState() == GameState::SuggestCard) return CardsPlayed() > played;

    // Place only tells that the confirming button was pressed; the count must also rise within
    // three seconds. Otherwise the placement is cancelled before the next card is tried.
    if (Place(type, board) && game.WaitUntil([&] { return CardsPlayed() > played; }, kPlacingSeconds)) return true;
    finger.Press("CancelPlacement");
    game.Wait(kSettleSeconds);
    return false;
}

bool CardPlayer::Place(DeckItemType type, const BoardSurvey& board) {
    // These two come first because they begin by touching towers on the board, not with a held
    // piece.
    if (type == DeckItemType::Move) return MoveTower(board);
    if (type == DeckItemType::Switch) return SwapTowers();
    // If the offered place is not allowed, a careless player goes on to the surveyed spots like
    // the others.
    if (style == PlayStyle::careless && Confirm()) return true;
    const Ref<IPlaclable> held = Manager().DeckItem();
    if (const Ref<Road> piece = held.As<Road>()) return LayRoad(piece, board);
    if (const Ref<BaseTurret> tower = held.As<BaseTurret>())
        return PlaceAtAny(board.SpotsFor(*tower, style == PlayStyle::idle));
    return Confirm() || (type == DeckItemType::ExtraField && PlaceAtAny(board.SpotsForField()));
}

bool CardPlayer::PlaceAtAny(const std::vector<Vec3>& spots) {
    for (const Vec3& spot : spots | std::views::take(kMostTries)) {
        if (Carry(spot) && Confirm()) return true;
    }
    return false;
}

bool CardPlayer::LayRoad(Ref<Road> piece, const BoardSurvey& board) {
    std::vector<RoadPlan> plans = board.PlansFor(*piece);
    if (style == PlayStyle::idle) std::ranges::reverse(plans);
    int turns = 0;
    // The count of turns outlives each plan, since the piece stays as the last plan left it. Going
    // from 3 to a plan that wants 1 takes two presses: 3, 0, 1. A plan must ask for 0 to 3 turns,
    // or the inner loop would not end.
    for (const RoadPlan& plan : plans | std::views::take(kMostTries)) {
        for (; turns != plan.quarterTurns; turns = (turns + 1) % kQuarterTurns) {
            if (!finger.Press("RotatePlacement")) return false;
            game.Wait(kSettleSeconds);
        }
        if (Carry(plan.origin) && RoadRules::IsConnected(*piece) && Confirm()) return true;
    }
    return false;
}

bool CardPlayer::MoveTower(const BoardSurvey& board) {
    const auto& towers = TurretManager::Instance()->Turrets();
    if (towers.empty() || !TouchTower(*towers.back())) return false;
    const Ref<BaseTurret> tower = Manager().DeckItem().As<BaseTurret>();
    return tower && PlaceAtAny(board.SpotsFor(*tower, style == PlayStyle::idle));
}

bool CardPlayer::SwapTowers() {
    // A list of its own, so that erasing from it leaves the manager's list whole. With A, B and C
    // left, C is touched first and then B.
    std::vector<Ref<BaseTurret>> towers = TurretManager::Instance()->Turrets();
    std::erase_if(towers, [](const Ref<BaseTurret>& tower) { return !tower->TurretData().hasRange; });
    return towers.size() >= 2 && TouchTower(*towers.back()) && TouchTower(*towers[towers.size() - 2]) &&
           finger.Press("ConfirmPlacement");
}

/// On its top, which no tower in front hides.
bool CardPlayer::TouchTower(const BaseTurret& tower) {
    constexpr float kTop = 0.8f;
    if (!finger.Touch(WithY(tower.Position(), kTop))) return false;
    game.Wait(kSettleSeconds);
    return true;
}

bool CardPlayer::Carry(Vec3 cell) {
    const Ref<IPlaclable> held = Manager().DeckItem();
    // Compares cells, not exact positions, and is false when nothing is held. It is asked before
    // the touch, to spare a needless one, and again afterwards, because a touch may not bring the
    // piece there.
    const auto isThere = [&] { return held && CellOf(held->Position()) == CellOf(cell); };
    if (isThere()) return true;
    if (!finger.Touch(cell)) return false;
    game.Wait(kSettleSeconds);
    return isThere();
}

bool CardPlayer::Confirm() {
    const Ref<IPlaclable> held = Manager().DeckItem();
    return held && held->CanPlace() && finger.Press("ConfirmPlacement");
}

} // namespace support
