/*
 * Presents the rewards of one wave and carries out their claim. Init fills the card from its rows
 * and sets the locked and earned states from AppData. A tap on a claimable card asks the shown
 * chapter list for all claimable cards of the same chapter, and DoEarn marks them, grants their
 * rows and opens one common preview. When the preview calls back, each card plays its reward
 * animations.
 */
#include "menu/battletab/chapters/MileStoneRewardCard.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "engine/core/RunState.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/LinearLayout.h"
#include "menu/MainSceneHandler.h"
#include "menu/battletab/chapters/ChapterSelectionView.h"
#include "menu/battletab/chapters/ChapterView.h"
#include "menu/battletab/chapters/MileStoneRewardItem.h"
#include "menu/battletab/chapters/MileStoneRewards.h"
#include "menu/shop/rewards/PurchaseAnimationHandler.h"
#include "menu/shop/rewards/RewardClaims.h"
#include "menu/shop/rewards/RewardsPreviewPopup.h"

namespace menu {
namespace {

/// Successive cards take turns at the two sides of the list.
RunState<bool> childAlignment;

Ref<ChapterView> ShownChapterList() {
    // Gives null when the current menu is another screen, and OnClickCard then claims nothing.
    const auto screen = app::NavigationManager::Instance()->CurrentMenu().As<ChapterSelectionView>();
    return screen ? screen->GetChapterView() : nullptr;
}

} // namespace

REGISTER_COMPONENT(MileStoneRewardCard)

void MileStoneRewardCard::Init(const std::vector<MileStoneRewardData>& rows) {
    // The first row stands for the whole card: chapter, wave and milestone id are read from it. An
    // empty list throws here, before anything has changed.
    firstRow = rows.at(0);
    // Chapter indexes start at 0 but are shown from 1, so index 2 with wave 10 reads "3-10".
    titleText->SetText(fmt::format("{}-{}", ChapterIndex() + 1, Wave()));
    Owner()->SetName(fmt::format("Milestone {}-{}", ChapterIndex() + 1, Wave()));
    rewardItemObjects.clear();
    rewardItemPlace->DestroyChildren();
    for (const MileStoneRewardData& row : rows) {
        const auto item = rewardItemTemplate.Instantiate<MileStoneRewardItem>(rewardItemPlace);
        item->Init(row);
        if (rows.size() > 1) item->SetSmall();
        rewardItemObjects.push_back(item);
    }
    // The side is shared by all cards and flips with each Init, so the order in which cards are
    // initialised decides where they sit.
    horizontalLayout->SetChildAlignment(*childAlignment ? Alignment::Right : Alignment::Left);
    *childAlignment = !*childAlignment;
    backgroundImage->SetSprite(AppData::Instance()->GetChapters().at(ChapterIndex())->mileStoneBackground);

    // Clearing first keeps a repeated Init from stacking a second handler on the button; the same
    // goes for the lock below.
    cardB->onClick.Clear();
    cardB->onClick.Subscribe(this, &MileStoneRewardCard::OnClickCard);
    lockTintB->onClick.Clear();
    lockTintB->onClick.Subscribe(this, [this] { ExplainLock(); });
    // The lock state must be set before the earned state, because SetAsEarned reads _isLocked to
    // decide whether the tiles take taps.
    SetAsUnlock(IsWavePassed());
    SetAsEarned(IsMileStoneEarned());
}

bool MileStoneRewardCard::IsWavePassed() const {
    return AppData::Instance()->IsWavePassed(ChapterIndex(), Wave());
}

bool MileStoneRewardCard::IsMileStoneEarned() const {
    return AppData::Instance()->IsMileStoneClaimed(MileStoneId());
}

void MileStoneRewardCard::SetAsUnlock(bool unlock) {
    _isLocked = !unlock;
    lockTintB->SetActive(_isLocked);
    backgroundImage->SetColor(_isLocked ? lockColor : Color::White());
}

void MileStoneRewardCard::SetAsEarned(bool isEarned) {
    for (const Ref<MileStoneRewardItem>& item : rewardItemObjects) {
        item->SetEarned(isEarned);
        // Tiles explain themselves only while there is nothing to claim. On a claimable card they
        // let the tap through, so that it reaches cardB.
        item->SetTakesTaps(isEarned || _isLocked);
    }
    cardB->SetInteractable(!isEarned);
    // The glow starts off in either state; the list turns it on again through
    // SetQualifiedMileStoneVisual.
    SetGlowState(false);
}

void MileStoneRewardCard::SetGlowState(bool active) {
    glowParticle->SetActive(active);
}

void MileStoneRewardCard::ExplainLock() const {
    app::ShowToast(app::WithHashParams(Localize("_MSG_UNLOCK_AT_CHAPTER_X_WAVE_X"),
                                       {std::to_string(ChapterIndex() + 1), std::to_string(Wave())}));
}

void MileStoneRewardCard::OnClickCard() {
    const Ref<ChapterView> list = ShownChapterList();
    if (!list || !CanClaim()) return;
    DoEarn(list->GetAvailableRewardsForChapter(ChapterIndex()));
    // Every card claimed here can no longer be claimed, so the glow is worked out again for the
    // whole list.
    list->SetQualifiedMileStoneVisual();
}

void MileStoneRewardCard::DoEarn(const CardList& cards) {
    if (cards.empty()) return;
    app::PlaySfx(EClipType::Claim);
    // Gathers the looks of all rows for a single preview: two cards with two rows each open one
    // popup with four rewards.
    RewardItems earned;
    for (const Ref<MileStoneRewardCard>& card : cards) {
        AppData::Instance()->ClaimMileStone(card->MileStoneId());
        // Locks the card against another tap and ticks its tiles.
        card->SetAsEarned(true);
        for (const Ref<MileStoneRewardItem>& item : card->rewardItemObjects) {
            AddRewardToProfile(item->RewardData());
            earned.push_back(item->Look());
        }
    }
    CompleteRewardClaim();
    // The callback holds its own copy of the card list, since it runs after this method has
    // returned. A card may be gone by then; its rewards are already granted, so only its animation
    // is skipped.
    RewardsPreviewPopup::Open(std::move(earned), [cards] {
        for (const Ref<MileStoneRewardCard>& card : cards) {
            if (card) card->ShowRewardSpart();
        }
    });
}

void MileStoneRewardCard::ShowRewardSpart() {
    for (const Ref<MileStoneRewardItem>& item : rewardItemObjects) {
        const CurrencyType currency = CurrencyOf(item->RewardData());
        // Coins and gems fly as currency from the tile's position, while other rewards, including
        // any other currency, fly with their own look.
        if (currency == CurrencyType::Coin || currency == CurrencyType::Gem) {
            Start(flight->PlayAnimation(item->GetTransform()->Position(), currency, 1));
            continue;
        }
        flight->PlayRewardAnimation(item->Look(), item->GetTransform());
    }
}

} // namespace menu
