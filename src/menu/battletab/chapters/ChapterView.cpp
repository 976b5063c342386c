/*
 * Builds the chapter list, scrolls it to a focus and decides which jump buttons are offered.
 * InitView starts a build spread over frames, and Show waits for that build before it lays out and
 * scrolls, so InitView has to come first. The focus is the earliest chapter with a claimable
 * milestone, or else the last unlocked one. It is kept in _currentFocusChapter, from which OnFrame
 * works out how far the view has strayed.
 */
#include "menu/battletab/chapters/ChapterView.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "data/AppData.h"
#include "data/progression/ProgressionSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Layout.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/battletab/chapters/ChapterButton.h"
#include "menu/battletab/chapters/MileStoneRewardCard.h"

namespace menu {
namespace {

/// The loading view hides that the list takes some frames.
constexpr int kEntriesInAFrame = 4;
constexpr float kRefreshStepSeconds = 0.05f;
constexpr float kFocusSeconds = 1;
constexpr float kFocusOffsetPerWave = -30;
constexpr float kNearTop = 0.95f;

} // namespace

REGISTER_COMPONENT(ChapterView)

void ChapterView::OnCreated() {
    homeChapterButtonTop->onClick.Subscribe(this, &ChapterView::FocusHome);
    homeChapterButtonBottom->onClick.Subscribe(this, &ChapterView::FocusHome);
    goTopButton->onClick.Subscribe(this, &ChapterView::FocusTop);
}

void ChapterView::InitView() {
    const Ref<AppData> appData = AppData::Instance();
    // The exchange stores the new mode and hands back the former one. The optional starts empty,
    // so the first call builds in any mode, and a later call with the same mode keeps the list.
    if (std::exchange(_initializedGameMode, appData->gameMode) == appData->gameMode) return;
    BetterDebug::Log("here to create");
    for (const Ref<ChapterButton>& entry : std::exchange(chapterButtons, {}))
        entry->Owner()->Destroy();
    // A build for the former mode may still be waiting for a frame; left running, it would append
    // its chapters to the new list.
    building.Cancel();
    building = Start(BuildEntries());
}

Task<> ChapterView::BuildEntries() {
    const Ref<SceneObject> content = scrollRect->Content()->Owner();
    const std::vector<Asset<ChapterConfig>> chapters = AppData::Instance()->GetChapters();
    // Chapters are added from last to first, so the front of chapterButtons is the last chapter
    // and the back is the first. FocusTop and GetQualifiedToEarn rely on this order.
    for (auto chapter = chapters.rbegin(); chapter != chapters.rend(); ++chapter) {
        // The pause comes before the 4th, 8th and 12th entry and so on: ten chapters are spread
        // over frames as 3, 4 and 3.
        if (chapterButtons.size() % kEntriesInAFrame == kEntriesInAFrame - 1) co_await NextFrame();
        const Ref<ChapterButton> entry = chapterButtonTemplate.Instantiate<ChapterButton>(content);
        entry->InitView();
        entry->UpdateView(*chapter);
        chapterButtons.push_back(entry);
    }
}

void ChapterView::Show() {
    Start(RefreshCanvas());
}

Task<> ChapterView::RefreshCanvas() {
    // The layout can be measured only when the last entry is in place; an earlier rebuild would
    // give heights that are too small and a wrong scroll target.
    co_await building.Join();
    co_await Seconds(kRefreshStepSeconds);
    Layout::RebuildNow(scrollRect->Content());
    app::NavigationManager::Instance()->ShowLoading(false);
    co_await Seconds(kRefreshStepSeconds);
    FocusQualifiedRewardChapter();
}

Ref<ChapterButton> ChapterView::GetChapterCard(int chapterIndex) const {
    const auto found =
        std::ranges::find_if(chapterButtons, [&](auto entry) { return entry->Season() == chapterIndex; });
    return found == chapterButtons.end() ? nullptr : *found;
}

void ChapterView::FocusHome() {
    app::PlaySfx(EClipType::StandardBtn);
    FocusQualifiedRewardChapter();
}

void ChapterView::FocusTop() {
    app::PlaySfx(EClipType::StandardBtn);
    if (!chapterButtons.empty()) FocusItemVariableHeight(chapterButtons.front(), 0);
}

Ref<MileStoneRewardCard> ChapterView::GetQualifiedToEarn() const {
    // Walking backwards starts at the first chapter, so the oldest unclaimed reward wins over
    // later ones.
    for (auto entry = chapterButtons.rbegin(); entry != chapterButtons.rend(); ++entry) {
        const auto cards = GetAvailableRewardsForChapter((*entry)->Season());
        if (!cards.empty()) return cards.front();
    }
    return nullptr;
}

std::vector<Ref<MileStoneRewardCard>> ChapterView::GetAvailableRewardsForChapter(int chapterIndex) const {
    const Ref<ChapterButton> entry = GetChapterCard(chapterIndex);
    if (!entry) return {};
    // This is a copy, so dropping the cards that can't be claimed leaves the entry's own cards
    // alone.
    auto cards = entry->MileStoneCards();
    std::erase_if(cards, [](const auto& card) { return !card->CanClaim(); });
    return cards;
}

void ChapterView::SetQualifiedMileStoneVisual() {
    for (const Ref<ChapterButton>& entry : chapterButtons) {
        for (const auto& card : entry->MileStoneCards())
            card->SetGlowState(card->CanClaim());
    }
}

void ChapterView::FocusQualifiedRewardChapter() {
    SetQualifiedMileStoneVisual();
    if (const auto card = GetQualifiedToEarn()) {
        _currentFocusChapter = card->ChapterIndex();
        // The offset is negative and so moves the view up from the chapter's centre, further for
        // later waves: wave 10 gives -300.
        const float offset = kFocusOffsetPerWave * static_cast<float>(card->Wave());
        return FocusItemVariableHeight(GetChapterCard(_currentFocusChapter), offset);
    }
    const int lastChapter = AppData::Instance()->MaxChapterCount();
    _currentFocusChapter = std::clamp(ProgressionSystem::GetLastUnlockedChapter(), 0, lastChapter);
    FocusItemVariableHeight(GetChapterCard(_currentFocusChapter), 0);
}

void ChapterView::FocusItemVariableHeight(Ref<ChapterButton> entry, float offset) {
    // Slack is the distance the content can travel. Without any there is nothing to scroll, and
    // the division by it below would fail.
    const float slack = scrollRect->Content()->Size().y - scrollRect->Viewport()->Size().y;
    if (!entry || slack <= 0) return;
    const float centered = scrollRect->PositionThatCenters(RectTransform::Of(entry)).y;
    // A former tween or leftover momentum would pull against the new scroll.
    focusTween.Stop();
    scrollRect->StopMovement();
    // Position 1 is the top, so the offset is subtracted as a share of the slack: -300 with a
    // slack of 3000 raises the target by 0.1. The clamp keeps the ends of the list from being
    // overrun.
    focusTween = TweenUtils::DOVerticalNormalizedPos(scrollRect, Clamp01(centered - offset / slack), kFocusSeconds,
                                                     {.ease = Ease::OutCirc});
}

void ChapterView::OnFrame() {
    // The player's drag wins over a running focus scroll.
    if (scrollRect->IsDragging()) focusTween.Stop();
    const float steps = std::max(static_cast<float>(chapterButtons.size()) - 1, 1.0f);
    // Estimates where the focus lies as if all entries were equally high: chapter index 5 of 20
    // gives 5 / 19, about 0.26. The lower bound of 1 on the steps avoids a division by zero for an
    // empty list or a single chapter.
    const float home = Clamp01(static_cast<float>(_currentFocusChapter) / steps);
    const float position = scrollRect->VerticalNormalizedPosition();
    const bool scrolls = scrollRect->Content()->Size().y > scrollRect->Viewport()->Size().y;
    homeChapterButtonTop->SetActive(scrolls && home - position > farnessDistance);
    homeChapterButtonBottom->SetActive(scrolls && position - home > farnessDistance);
    goTopButton->SetActive(scrolls && position < kNearTop);
}

} // namespace menu
