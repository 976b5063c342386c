#pragma once

#include "data/rewards/RewardItemDTO.h"

namespace menu {

class HeaderUI;

/// Holds the header's coin and gem counters at their balances while a reward is granted, so that its presentation can
/// count them up. It ends once: attached, released, or else released when it is destroyed.
class CurrencyCaptureSession {
public:
    static constexpr CurrencyType HeaderCurrencies[] = {CurrencyType::Coin, CurrencyType::Gem};

    /// Without a header nothing is held.
    explicit CurrencyCaptureSession(Ref<HeaderUI> header);
    CurrencyCaptureSession(const CurrencyCaptureSession&) = delete;
    CurrencyCaptureSession& operator=(const CurrencyCaptureSession&) = delete;
    ~CurrencyCaptureSession() { Release(); }

    /// Leaves the holds of the balances that changed with the presentation, and gives the others back.
    void AttachTo(ChestRewardDTO& presentation);
    void Release();

private:
    void ReleaseReservations();

    Ref<HeaderUI> header;
    std::vector<std::pair<CurrencyType, int64_t>> startAmounts;
    bool completed = false;
};

} // namespace menu
