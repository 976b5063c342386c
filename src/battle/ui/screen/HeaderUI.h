#pragma once

#include "battle/ui/screen/ICurrencyHeader.h"
#include "engine/tween/Sequence.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace battle {

/// The strip at the top of the battle screen: the wave, the battle's coins, the gems, the experience towards the next
/// card offer, and the pause button.
class HeaderUI : public Component, public IUIView, public ICurrencyHeader {
public:
    void InitView() override;
    void ForceShow() { SetActive(true); }
    void ForceHide() { SetActive(false); }

    void UpdateWaveView(int waveNumber);
    void SetWaveViewVisible(bool visible);
    void UpdateCounter(int offersMade);

    /// Counts up to what has been collected, and grows as the coins' icons land.
    void AddCoin(float amount);
    void UpdateCoin(float value);
    void UpdateCurrency();
    /// Shows the gems and the bar's fill without any motion.
    void UpdateView(float slideValue);

    float XpFillAmount() const { return _xpFillAmount; }
    void UpdateXPSlider(float value);
    /// Fills the bar, then starts it again from empty.
    void SetXpSlider(float value);
    void ResetXpSlider();
    Ref<Transform> GetXpSliderTransform() const { return xpSliderHeadTransform; }

    Ref<Transform> CoinTarget() const override;
    Ref<Transform> GemTarget() const override;
    Ref<Transform> XpTarget() const override;

private:
    void OnPauseClick();
    void SetCoinText(float value);
    void SetXpFillAmount(float value);
    void PulseCurrencyTarget(Ref<Transform> target, Sequence& slot);
    Ref<Transform> FindCurrencyTarget(const std::string& iconName, Ref<Text> label) const;

    Ref<Image> xpFillImage;
    Ref<Text> txtCoin;
    Ref<Text> txtGem;
    Ref<Text> txtWave;
    /// The wave text with its caption.
    Ref<SceneObject> waveView;
    Ref<Text> cardCounterView;
    Ref<Button> pauseButton;
    OptionalRef<Transform> xpSliderHeadTransform;
    OptionalRef<Transform> coinIconTransform;
    OptionalRef<Transform> gemIconTransform;
    FIELDS(xpFillImage, txtCoin, txtGem, txtWave, waveView, cardCounterView, pauseButton, xpSliderHeadTransform,
           coinIconTransform, gemIconTransform)

    float _currentCoin = 0;
    int _totalWave = 0;
    float _xpFillAmount = 0;
    Tween _xpTween;
    Tween _coinTween;
    Sequence _coinPulseSequence;
    Sequence _gemPulseSequence;
};

} // namespace battle
