#include "battle/ui/screen/HeaderUI.h"

#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/chapters/ChapterConfig.h"
#include "engine/core/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace battle {

namespace {

constexpr float kCountUpFactor = 1.1f;
constexpr float kPulseScale = 1.045f;
constexpr float kPulseFactor = 0.65f;
const TweenOptions kSoft{.ease = Ease::OutCubic, .useUnscaledTime = true};

Ref<Transform> FindNamed(const std::vector<Ref<Transform>>& candidates, const std::string& name) {
    for (const Ref<Transform>& candidate : candidates) {
        if (EqualsIgnoreCase(candidate->Owner()->Name(), name)) return candidate;
    }
    return {};
}

} // namespace

REGISTER_COMPONENT(HeaderUI)

void HeaderUI::InitView() {
    pauseButton->onClick.Unsubscribe(this);
    pauseButton->onClick.Subscribe(this, &HeaderUI::OnPauseClick);
    // A payment may arrive that was made before the battle.
    DataHub::OnCurrencyBalanceChanged.Subscribe(this, [this](CurrencyType currency) {
        if (currency == CurrencyType::Gem) UpdateCurrency();
    });
    const ChapterConfig* chapter = GameManager::Instance()->CurrentChapter();
    _totalWave = chapter ? static_cast<int>(chapter->waveConfig.waveEnemyDatas.size()) : 0;
    ResetXpSlider();
    UpdateCoin(0);
    UpdateCurrency();
}

void HeaderUI::OnPauseClick() {
    app::PlaySfx(EClipType::StandardBtn);
    GameUI::Instance()->ActivePanelSetting();
    GameUI::Instance()->DeactivateAbilities();
}

void HeaderUI::UpdateWaveView(int waveNumber) {
    txtWave->SetText(NumberUtils::FormatAmount(waveNumber) + "/" + NumberUtils::FormatAmount(_totalWave));
}

void HeaderUI::SetWaveViewVisible(bool visible) {
    waveView->SetActive(visible);
}

void HeaderUI::UpdateCounter(int offersMade) {
    cardCounterView->SetText(NumberUtils::FormatAmount(offersMade));
}

void HeaderUI::AddCoin(float amount) {
    const float start = _currentCoin;
    _currentCoin += amount;
    _coinTween.Stop();
    _coinTween = TweenUtils::To(
        this, [start] { return start; }, [this](float value) { SetCoinText(value); }, _currentCoin,
        UIMotion::TrailFillDuration() * kCountUpFactor, kSoft);
    PulseCurrencyTarget(coinIconTransform ? coinIconTransform : txtCoin->GetTransform(), _coinPulseSequence);
}

void HeaderUI::UpdateCoin(float value) {
    _coinTween.Stop();
    _currentCoin = value;
    SetCoinText(value);
}

void HeaderUI::SetCoinText(float value) {
    txtCoin->SetText(NumberUtils::FormatAmount(RoundToInt(value)));
}

void HeaderUI::UpdateCurrency() {
    txtGem->SetText(StringHelper::FormatLocalizeNumber(Hub().GetCurrencyBalance(CurrencyType::Gem), "N0"));
    PulseCurrencyTarget(txtGem->GetTransform(), _gemPulseSequence);
}

void HeaderUI::UpdateView(float slideValue) {
    txtGem->SetText(NumberUtils::FormatAmount(static_cast<double>(Hub().GetCurrencyBalance(CurrencyType::Gem))));
    _xpTween.Stop();
    SetXpFillAmount(slideValue);
}

void HeaderUI::PulseCurrencyTarget(Ref<Transform> target, Sequence& slot) {
    slot.Stop();
    target->SetLocalScale(Vec3(1));
    const float duration = UIMotion::EnterDuration() * kPulseFactor;
    slot = Sequence::Create(this, {.useUnscaledTime = true});
    slot.Chain(TweenUtils::DOScale(target, kPulseScale, duration, kSoft));
    slot.Chain(TweenUtils::DOScale(target, 1, duration, kSoft));
}

void HeaderUI::UpdateXPSlider(float value) {
    _xpTween.Stop();
    _xpTween = TweenUtils::To(
        this, [this] { return _xpFillAmount; }, [this](float fill) { SetXpFillAmount(fill); }, Clamp01(value),
        UIMotion::FillDuration(), kSoft);
}

void HeaderUI::SetXpSlider(float value) {
    UpdateXPSlider(1);
    _xpTween.OnComplete(this, [this, value] {
        SetXpFillAmount(0);
        UpdateXPSlider(value);
    });
}

void HeaderUI::ResetXpSlider() {
    _xpTween.Stop();
    SetXpFillAmount(0);
}

void HeaderUI::SetXpFillAmount(float value) {
    _xpFillAmount = Clamp01(value);
    xpFillImage->SetFillAmount(_xpFillAmount);
}

Ref<Transform> HeaderUI::CoinTarget() const {
    if (coinIconTransform) return coinIconTransform;
    return FindCurrencyTarget("CoinIcon", txtCoin);
}

Ref<Transform> HeaderUI::GemTarget() const {
    if (gemIconTransform) return gemIconTransform;
    return FindCurrencyTarget("GemIcon", txtGem);
}

Ref<Transform> HeaderUI::XpTarget() const {
    if (xpSliderHeadTransform) return xpSliderHeadTransform;
    return GetTransform();
}

Ref<Transform> HeaderUI::FindCurrencyTarget(const std::string& iconName, Ref<Text> label) const {
    const std::string imageName = iconName + "-Image";
    const std::vector<Ref<Transform>> parts = GetComponentsInChildren<Transform>(true);
    if (const Ref<Transform> image = FindNamed(parts, imageName)) return image;
    if (const Ref<Transform> icon = FindNamed(parts, iconName)) return icon;
    if (const Ref<SceneObject> elsewhere = Scenes::FindObject(imageName)) return elsewhere->GetTransform();
    return label->GetTransform()->Parent();
}

} // namespace battle
