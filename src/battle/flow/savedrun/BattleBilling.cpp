#include "battle/flow/savedrun/BattleBilling.h"

#include "battle/flow/savedrun/SaveChapterController.h"
#include "data/CurrentSave.h"
#include "foundation/math/Saturating.h"

namespace battle::BattleBilling {

namespace {

BattleBill& Bill() {
    return CurrentProfile().battleBill;
}

} // namespace

void Open(const std::optional<SaveChapterModel>& run) {
    Bill() = run ? run->bill : BattleBill{.battle = SaturatingAdd(Bill().battle, 1)};
}

void Pay(int amount, CurrencyType currency, SinkSourceReason reason) {
    CountUp(Bill().paid[currency], amount);
    Hub().DecreaseCurrency(amount, currency, reason);
}

void Close() {
    Bill().isOver = true;
    Hub().SaveProfile();
}

void GiveUpRun() {
    // The run may come from a profile that has given way to this one, and had fought more battles.
    if (const auto run = SaveChapterController::Load()) Bill().battle = std::max(Bill().battle, run->bill.battle);
    Close();
}

bool IsClosed(const SaveChapterModel& run) {
    return run.bill.battle < Bill().battle || (run.bill.battle == Bill().battle && Bill().isOver);
}

void GiveBackWhatWasLost() {
    if (Bill().isOver) return;
    const std::optional<SaveChapterModel> run = SaveChapterController::Load();
    KeyedTable<CurrencyType> kept;
    if (run && run->bill.battle == Bill().battle) kept = run->bill.paid;
    for (const auto& [currency, amount] : Bill().paid)
        Hub().UndoDebit(std::max(amount - kept[currency], 0), currency);
    Bill().paid = kept;
}

} // namespace battle::BattleBilling
