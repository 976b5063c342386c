/*
 * Takes a hold on the header's counters before a grant and settles it afterwards, by comparing the
 * balances with those recorded at the start. The `completed` flag lets only the first of
 * `AttachTo` and `Release` act, so the destructor gives nothing back twice.
 */
#include "menu/frame/bars/CurrencyCaptureSession.h"

#include "data/CurrentSave.h"
#include "menu/frame/bars/HeaderUI.h"

namespace menu {

CurrencyCaptureSession::CurrencyCaptureSession(Ref<HeaderUI> header) : header(header) {
    if (!header) return;
    for (const CurrencyType currency : HeaderCurrencies)
        startAmounts.emplace_back(currency, header->BeginDeferredCurrencyPresentation(currency));
}

void CurrencyCaptureSession::AttachTo(ChestRewardDTO& presentation) {
    if (std::exchange(completed, true)) return;
    if (!header || !FindHub()) {
        ReleaseReservations();
        return;
    }
    for (const auto& [currency, start] : startAmounts) {
        const int64_t balance = Hub().GetCurrencyBalance(currency);
        if (balance == start) {
            header->CancelDeferredCurrencyPresentation(currency);
        } else {
            // The hold stays, for the presentation to end. With coins going from 100 to 150 and
            // gems staying at 20, only the coins get an entry.
            presentation.currencyPresentations.push_back({currency, start, balance});
        }
    }
}

void CurrencyCaptureSession::Release() {
    if (!std::exchange(completed, true)) ReleaseReservations();
}

void CurrencyCaptureSession::ReleaseReservations() {
    if (!header) return;
    for (const auto& [currency, start] : startAmounts)
        header->CancelDeferredCurrencyPresentation(currency);
}

} // namespace menu
