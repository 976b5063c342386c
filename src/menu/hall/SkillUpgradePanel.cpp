#include "menu/hall/SkillUpgradePanel.h"

#include "analytics/AnalyticManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/MainHallResources.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/Figures.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/MainSceneHandler.h"
#include "menu/cards/cardinfo/InfoTexts.h"
#include "menu/hall/SkillProgress.h"
#include "menu/hall/SkillTabUI.h"

namespace menu {

REGISTER_COMPONENT(SkillUpgradePanel)

namespace {

std::string TextKeyPrefix(SkillType skillType) {
    return skillType == SkillType::Dps ? "Damage" : std::string(EnumName(skillType));
}

int NextDamageGain() {
    const int level = CurrentProfile().mainHallStatLevels->damageLevel;
    return RoundToInt(MainHallStatMultiplier::CalculateDamageDif(level));
}

/// What one more level of the stat is worth.
std::string NextGain(SkillType skillType) {
    const MainHallStatLevels& levels = *CurrentProfile().mainHallStatLevels;
    using Formulas = MainHallStatMultiplier;
    if (skillType == SkillType::MaxHealth) {
        const int level = levels.healthLevel;
        return NumberUtils::FormatAmount(
            RoundToInt(Formulas::MainHallHealth(level + 1) - Formulas::MainHallHealth(level)));
    }
    // Between the whole figures that the page shows.
    const auto percent = [](int level) {
        return RoundToInt(Formulas::MainHallAttackSpeed(Formulas::MainHallAttackRate(level)) * 100);
    };
    return Figures::Percent(percent(levels.attackSpeed + 1) - percent(levels.attackSpeed));
}

void GrantUpgrade(SkillType skillType) {
    app::PlaySfx(EClipType::UpgradeMainHall);
    AppData::Instance()->UpgradeMainHall(skillType);
    MainSceneHandler::UpdateDetails();
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::UpgradeMainHall,
                                         {{"CurrentLevel", std::to_string(SkillProgress::NextNumber())}});
}

} // namespace

void SkillUpgradePanel::InitView() {
    root->SetActive(false);
    root->GetTransform()->SetLocalScale(Vec3(0));
    upgradeBtn->onClick.Subscribe(this, &SkillUpgradePanel::OnUpgradeButtonClick);
    upgradeBtn->SetMeaning("a skill");
}

void SkillUpgradePanel::Show(const SkillUpgradeData& data) {
    skillTabUI = data.skillTabUI;
    skillIndex = data.skillIndex;
    ShowTexts(AppData::GetMainHallUpgradeType(skillIndex));

    const int next = SkillProgress::NextNumber();
    upgradeBtn->SetActive(skillIndex == next);
    checkImage->SetActive(skillIndex < next);
    lockBtn->SetActive(skillIndex > next);
    const int cost = AppData::Instance()->GetMainHallUpgradeCost(skillIndex);
    InfoTexts::ShowPrice(*costText, NumberUtils::FormatAmount(cost), SkillProgress::CanAfford(skillIndex));
}

void SkillUpgradePanel::ShowTexts(SkillType skillType) {
    const std::string prefix = TextKeyPrefix(skillType);
    const std::string text = Localize(prefix + "Subtitle");
    const std::string subtitle = skillType == SkillType::Dps ? fmt::format("{} {}%", text, NextDamageGain())
                                                             : app::WithHashParams(text, {NextGain(skillType)});
    titleText->SetText(Localize(prefix + "Title"));
    subTitleText->SetText(subtitle);
    descriptionText->SetText(Localize(prefix + "Description"));
}

void SkillUpgradePanel::Show() {
    skillTabUI->UpdateView();
    _motionSequence.Stop();
    root->SetActive(true);
    _motionSequence = TweenUtils::DOScale(root->GetTransform(), 1.0f, UIMotion::EnterDuration(),
                                          {.ease = Ease::OutCubic, .useUnscaledTime = true});
}

void SkillUpgradePanel::Hide(std::function<void()> onHidden) {
    _motionSequence.Stop();
    _motionSequence = TweenUtils::DOScale(root->GetTransform(), 0.0f, UIMotion::ExitDuration(),
                                          {.ease = Ease::InCubic, .useUnscaledTime = true});
    _motionSequence.OnComplete(this, [this, onHidden] {
        root->SetActive(false);
        if (onHidden) onHidden();
    });
}

void SkillUpgradePanel::OnUpgradeButtonClick() {
    if (skillIndex != SkillProgress::NextNumber() || !AppData::Instance()->IsMainHallUpgradeAvailable(skillIndex)) {
        Hide();
        return;
    }
    const auto onPaid = [panel = Ref<SkillUpgradePanel>(this),
                         skillType = AppData::GetMainHallUpgradeType(skillIndex)] {
        GrantUpgrade(skillType);
        if (!panel) return;
        panel->skillTabUI->CelebrateUpgrade(panel->skillIndex);
        panel->Hide();
    };
    Hub().SpendCoin(AppData::Instance()->GetMainHallUpgradeCost(skillIndex), onPaid,
                    WhileAlive(this, [this] { Hide(); }), SinkSourceReason::SkillUpgrade, true);
}

} // namespace menu
