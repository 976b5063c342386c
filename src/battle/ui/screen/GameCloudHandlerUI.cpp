#include "battle/ui/screen/GameCloudHandlerUI.h"

#include "battle/GameManager.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kVeilSeconds = 0.4f;
}

REGISTER_COMPONENT(GameCloudHandlerUI)

void GameCloudHandlerUI::OnFirstFrame() {
    veil->SetActive(false);
    if (GameManager::Instance()->IsTutorial()) return;
    const ChapterConfig& chapter = AppData::Instance()->GetCurrentLevelConfig();
    chapterPicture->SetSprite(chapter.icon);
    chapterName->SetKey(chapter.levelName);
    chapterView->SetActive(true);
}

void GameCloudHandlerUI::Init() {
    Leave(leftCloud, leftDest);
    Leave(rightCloud, rightDest);
    TweenUtils::DOFade(chapterView, 0, kVeilSeconds, {.useUnscaledTime = true});
    veil->SetActive(true);
    const Tween fade = TweenUtils::DOFade(veil, 0, kVeilSeconds, {.useUnscaledTime = true});
    fade.OnComplete(this, [this] {
        veil->SetActive(false);
        chapterView->SetActive(false);
    });
}

void GameCloudHandlerUI::Leave(Ref<Image> cloud, Vec2 destination) {
    const TweenOptions motion{.ease = ease, .delay = startDelay, .useUnscaledTime = true};
    const Tween move = TweenUtils::DOLocalMove(cloud->GetTransform(), Vec3(destination, 0), duration, motion);
    // A window may be so wide that it shows the destination.
    move.OnComplete(this, [cloud] { cloud->SetActive(false); });
}

} // namespace battle
