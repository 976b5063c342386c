#include "menu/hall/SkillUpgradeButton.h"

#include "app/sound/SoundManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/UIMotion.h"
#include "menu/cards/UpgradeFlash.h"
#include "menu/hall/SkillProgress.h"
#include "menu/hall/SkillTabUI.h"
#include "menu/hall/SkillUpgradePanel.h"

namespace menu {

REGISTER_COMPONENT(SkillUpgradeButton)

void SkillUpgradeButton::OnBound() {
    button->onClick.Subscribe(this, [this] { Start(OnButtonClick(bound)); });
}

void SkillUpgradeButton::Show(const SkillButtonData& data) {
    bound = data;
    const int next = SkillProgress::NextNumber();
    Owner()->SetName(fmt::format("Upgrade{}", data.index));
    skillImage->SetSprite(data.index < next ? unlockedSprite : lockedSprite);
    statImage->SetGrey(data.index > next ? 1 : 0);
    numberText->SetText(std::to_string(data.index));
    levelUpView->SetActive(data.index == next && SkillProgress::CanAfford(data.index));
    lowerLink->SetActive(data.index > SkillTabUI::FirstUpgradeNumber);
    upperLink->SetActive(data.index < data.skillTabUI->LastUpgradeNumber());
}

void SkillUpgradeButton::CelebrateUpgrade() {
    upgradeFlash->Play();
}

Task<> SkillUpgradeButton::OnButtonClick(SkillButtonData tapped) {
    app::PlaySfx(EClipType::BottonPositive);
    tapped.skillTabUI->CenterOnIndex(tapped.index, false, true);
    co_await RealSeconds(UIMotion::ExitDuration());

    SkillUpgradeData upgrade;
    upgrade.skillTabUI = tapped.skillTabUI;
    upgrade.skillIndex = tapped.index;
    tapped.upgradePanel->Show(upgrade);
    co_await NextFrame();
    tapped.upgradePanel->Show();
}

} // namespace menu
