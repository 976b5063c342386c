#include "battle/ui/popups/TurretStatInfoView.h"

#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/ui/hand/StatTexts.h"
#include "data/AppData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace battle {

REGISTER_COMPONENT(TurretStatInfoView)

void TurretStatInfoView::InitView() {
    Hide();
    iconView->SetSprite({});
    nameView->SetText("???");
    numberView->SetText("???");
}

void TurretStatInfoView::UpdateView(const StatData& stat) {
    iconView->SetSprite(AppData::Instance()->GetStatIcon(stat.statType));
    numberView->SetText(FormatTowerStat(stat.statType, stat.statValue));
    nameView->SetText(Localize(stat.name));
    root->SetActive(true);
    app::PlaySfx(EClipType::Drop);
    popIn = TweenUtils::DOScale(root, 1, UIMotion::EnterDuration(), {.ease = Ease::OutCubic, .useUnscaledTime = true});
}

void TurretStatInfoView::Hide() {
    popIn.Stop();
    root->SetLocalScale(Vec3(0));
    root->SetActive(false);
}

bool TurretStatInfoView::IsShown() const {
    return root->Owner()->IsActiveSelf();
}

} // namespace battle
