#include "menu/announcements/InformerAnnouncementView.h"

#include "app/media/VideoManager.h"
#include "app/sound/SoundManager.h"
#include "battle/ui/hand/ClassTypeView.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/cards/RarityResources.h"
#include "data/enums/CardTypes.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/tween/Easing.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/tween/TweenOptions.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/announcements/AnnounceRewardSection.h"

namespace menu {
namespace {

constexpr float kOpeningScale = 0.92f;
constexpr float kLockOverlayAlpha = 0.7f;
constexpr float kShakeSeconds = 1;
constexpr Vec3 kShakeStrength{8, 0, 0};
constexpr int kShakes = 20;
constexpr float kUnlockedScale = 1.27f;
constexpr float kTakeOffScale = 1.08f;
constexpr float kLandingScale = 0.2f;

TweenOptions InRealTime(Easing easing) {
    return {.ease = std::move(easing), .useUnscaledTime = true};
}

} // namespace

REGISTER_COMPONENT(InformerAnnouncementView)

void InformerAnnouncementView::Fill(const std::optional<RewardItemDTO>& reward) {
    itemData.MarkPassed();
    headerImage->SetColor(itemData.itemType == IntroduceItemType::Boss ? bossHeaderColor : headerColor);
    titleText->SetKey(itemData.title);
    subTitleText->SetKey(itemData.subTitleText);
    descriptionText->SetKey(itemData.description);
    FillPicture();
    reward ? announceRewardSection->ShowReward(*reward) : announceRewardSection->HideReward();
}

void InformerAnnouncementView::FillPicture() {
    const bool isBoss = itemData.itemType == IntroduceItemType::Boss;
    const bool isEnemy = itemData.itemType == IntroduceItemType::Enemy;
    const bool isLand = itemData.itemType == IntroduceItemType::Chapter;
    bossImageSection->SetActive(isBoss);
    bigImageSection->SetActive(isLand);
    smallImageSection->SetActive(!isBoss && !isLand);

    const Ref<Image> picture = isBoss ? bossIconImage : isLand ? itemImageBig : itemImageSmall;
    picture->SetSprite(itemData.itemSprite);
    if (!itemData.itemSprite && (isBoss || isEnemy))
        picture->SetSprite(isBoss ? bossDefaultSprite : enemyDefaultSprite);
    picture->GetTransform()->SetLocalScale(itemData.itemImageScale);

    const ClassData* itemClass =
        itemData.classType == ClassType::None ? nullptr : AppData::Instance()->GetClassDataByType(itemData.classType);
    itemBackgroundImage->SetActive(itemClass != nullptr);
    classView->SetActive(itemClass && !isEnemy);
    if (!itemClass) return;
    itemBackgroundImage->SetColor(itemClass->classColor);
    classView->UpdateView(itemData.classType);
}

void InformerAnnouncementView::Present() {
    Hub().SaveProfile();
    TweenUtils::DOKill(panel);
    TweenUtils::DOScaleFrom(panel, Vec3(1), UIMotion::PopupEnterDuration(), kOpeningScale,
                            InRealTime(UIMotion::PopupOpenEasing()));
    PlayVideo(videoManager);
    lockParent->SetActive(false);
    if (itemData.hasAnimation) StartRoutine(PlayUnlock());
    app::PlaySfx(EClipType::NewAnnouncement);
}

Task<> InformerAnnouncementView::PlayUnlock() {
    const Ref<Transform> lock = lockImage->GetTransform();
    co_await RealSeconds(UIMotion::ContentRevealDelay());
    lockParent->SetActive(true);
    TweenUtils::DOFade(lockBlackOverlay, kLockOverlayAlpha, 0);
    lock->SetLocalScale(Vec3(1));
    lockImage->SetSprite(lockSprite);
    co_await WaitFor(TweenUtils::DOShakePosition(lock, kShakeSeconds, kShakeStrength, {.vibrato = kShakes}));

    lockImage->SetSprite(unlockSprite);
    const TweenOptions exit = InRealTime(UIMotion::ExitEasing());
    TweenUtils::DOFade(lockBlackOverlay, 0, UIMotion::ExitDuration(), exit);
    co_await WaitFor(TweenUtils::DOScaleFrom(lock, Vec3(0), UIMotion::ExitDuration(), kUnlockedScale, exit));
    lockParent->SetActive(false);
}

Task<> InformerAnnouncementView::PlayExit() {
    if (!itemData.hasAnimation || !itemData.targetAnimation) co_return;
    const Vec3 position = bigImageSection->Position();
    const Vec3 scale = bigImageSection->LocalScale();
    const float seconds = UIMotion::MoveDuration();
    const Sequence flight = Sequence::Create(this, {.useUnscaledTime = true});
    flight.Chain(TweenUtils::DOScale(bigImageSection, scale * kTakeOffScale, UIMotion::MicroDuration(),
                                     InRealTime(UIMotion::EmphasisEasing())));
    flight.Chain(
        TweenUtils::DOScale(bigImageSection, scale * kLandingScale, seconds, InRealTime(UIMotion::ExitEasing())));
    flight.Group(TweenUtils::DOMove(bigImageSection, itemData.targetAnimation->Position(), seconds,
                                    InRealTime(UIMotion::MoveEasing())));
    co_await WaitFor(flight);
    bigImageSection->SetPosition(position);
    bigImageSection->SetLocalScale(scale);
}

} // namespace menu
