#pragma once

#include "battle/ui/screen/ICurrencyHeader.h"
#include "data/enums/CurrencyType.h"
#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Button;
class Canvas;
class Text;
} // namespace engine

namespace menu {

class PlayerProfileHud;

/// The strip over every menu page: the coins, the gems and the player's profile. Only coins and gems have counters;
/// other currencies are ignored.
///
/// A counter follows its balance by itself. It falls at once; it rises by counting up, when the icons of a grant have
/// had the time to land. A presentation that takes longer holds it until then. So it never shows what has not landed,
/// and never falls back.
class HeaderUI : public Component, public IUIView, public battle::ICurrencyHeader {
public:
    static constexpr int FrontSortingOrder = 30000;

    /// The one that the scene's navigation holds; empty outside the menu.
    static Ref<HeaderUI> Find();

    void InitView() override { ShowBalances(); }
    void UpdateCounters();
    void UpdateCurrencyCounter(CurrencyType currency);

    // Holds stack: each Begin needs one Complete, Release or Cancel.
    /// Holds the counter where it stands, and gives the balance.
    int64_t BeginDeferredCurrencyPresentation(CurrencyType currency);
    /// Holds the counter at that amount, for a grant that is already in the balance.
    int64_t BeginDeferredCurrencyPresentation(CurrencyType currency, int64_t displayAmount);
    /// Counts up to the target, or shows it at once, and gives up one hold.
    Task<> CompleteDeferredCurrencyPresentation(CurrencyType currency, int64_t targetAmount, bool animate);
    void ReleaseDeferredCurrencyPresentation(CurrencyType currency, int64_t targetAmount);
    void CancelDeferredCurrencyPresentation(CurrencyType currency);

    void UpdateProfileHud();
    void PrepareProfileXpAnimation() override;
    Task<> PlayProfileXpAnimation() override;

    void SetIntractable(bool interactable);
    bool IsIntractable() const;
    /// Lifts the header above the popups, until `BringToNormal`.
    void BringToFront();
    void BringToNormal();
    /// Keeps the counters in view, but out of reach, above a popup; or puts them back.
    static void RaiseOverPopup(bool raised);

    Ref<Transform> CoinTarget() const override { return coinIconTransform; }
    Ref<Transform> GemTarget() const override { return gemIconTransform; }
    Ref<Transform> XpTarget() const override;

    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

private:
    struct Counter {
        int64_t shown = 0;
        int holds = 0;
        Sequence rise = {};
        int64_t riseTarget = 0;
    };

    Ref<Text> LabelOf(CurrencyType currency) const;
    void ShowBalances();
    void Show(CurrencyType currency, int64_t amount);
    void Rise(CurrencyType currency, int64_t target, float delay);
    bool IsRising(CurrencyType currency) { return counters[currency].rise.IsAlive(); }
    void Pulse(Ref<Transform> target);
    Task<> EnableInputSoon();

    Ref<Text> coinCount, gemCount;
    Ref<Transform> coinIconTransform, gemIconTransform;
    Ref<Button> coinButton, gemButton;
    /// Holds the counters and the profile block.
    Ref<Canvas> coinAndGemCanvas;
    Ref<PlayerProfileHud> profileHud;
    FIELDS(coinCount, gemCount, coinIconTransform, gemIconTransform, coinButton, gemButton, coinAndGemCanvas,
           profileHud)

    std::map<CurrencyType, Counter> counters;
    Sequence currencyPulseSequence;
};

} // namespace menu
