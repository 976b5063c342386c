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

/// The strip over every menu page: the coins, the gems and the player's profile. A reward's presentation can hold a
/// counter at the old balance and count it up later. Only coins and gems have counters; other currencies are ignored.
class HeaderUI : public Component, public IUIView, public battle::ICurrencyHeader {
public:
    static constexpr int FrontSortingOrder = 30000;

    /// The one that the scene's navigation holds; empty outside the menu.
    static Ref<HeaderUI> Find();

    void InitView() override { UpdateCounters(); }
    void UpdateCounters();
    void UpdateCurrencyCounter(CurrencyType currency);
    /// Counts up to a balance that already holds `amount`.
    Task<> ApplyCurrencyAnimation(int amount, CurrencyType currency);

    // Holds stack: each Begin needs one Complete, Release or Cancel.
    /// Holds the counter at the balance, and gives that.
    int64_t BeginDeferredCurrencyPresentation(CurrencyType currency);
    int64_t BeginDeferredCurrencyPresentation(CurrencyType currency, int64_t displayAmount);
    Task<> CompleteDeferredCurrencyPresentation(CurrencyType currency, int64_t startAmount, int64_t targetAmount,
                                                bool animate);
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

    Ref<Transform> CoinTarget() const override { return coinIconTransform; }
    Ref<Transform> GemTarget() const override { return gemIconTransform; }
    Ref<Transform> XpTarget() const override;

    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

private:
    struct DeferredCurrencyPresentation {
        int64_t DisplayAmount = 0;
        int ReservationCount = 0;
        bool IsAnimating = false;
    };

    Ref<Text> LabelOf(CurrencyType currency) const;
    Task<> AnimateCurrency(CurrencyType currency, int64_t start, int64_t target, float delay);
    void StopCountUp();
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

    std::map<CurrencyType, DeferredCurrencyPresentation> deferredCurrencyPresentations;
    Tween currencySequence;
    Sequence currencyPulseSequence;
};

} // namespace menu
