/*
 * Plays random purchases against a chosen store, on one device unless told otherwise, with the
 * seed from the harness options, and reports the number of moves.
 */
#include "playtest/Playtest.h"

#include "support/PurchaseTrial.h"

namespace playtest {
namespace {

constexpr int kDefaultMoves = 200;

engine::Json Purchases(support::Harness& game, const Arguments& arguments) {
    const int moves = arguments.Integer("moves", kDefaultMoves);
    const int devices = arguments.Integer("devices", 1);
    // The trial lives for this one statement, so whatever its destructor does is over before the
    // report is built.
    support::PurchaseTrial(game, arguments.Text("store", "Sandbox"), game.Options().seed, devices).Play(moves);
    engine::Json report;
    report.Set("moves", moves);
    return report;
}

const Command kPurchases({"purchases",
                          "Buys at random in a store that fails, and checks that each payment is granted once",
                          {{"store", "Sandbox, Bazaar, Myket, Xsolla or RuStore"},
                           {"moves", "How many, 200 by default"},
                           {"devices", "1 or 2 of the same player"}},
                          {},
                          Purchases});

} // namespace
} // namespace playtest
