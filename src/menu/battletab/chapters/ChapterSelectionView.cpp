/*
 * Opens the chapter list and draws the progress line beside it. Show starts the list and turns the
 * saved progression into a chapter and a wave, which OnLateFrame then turns into the length of the
 * line. The OK button of the bottom bar is borrowed while this screen is enabled, and leads back
 * to the main menu.
 */
#include "menu/battletab/chapters/ChapterSelectionView.h"

#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/RectTransform.h"
#include "menu/battletab/chapters/ChapterButton.h"
#include "menu/battletab/chapters/ChapterView.h"
#include "menu/frame/bars/BottomMenuUI.h"

namespace menu {
namespace {

constexpr int kAllWaves = 100;

void ReturnToMainMenu() {
    app::NavigationManager::Instance()->ShowMenu(app::UIScreenName::MainMenu);
}

} // namespace

REGISTER_COMPONENT(ChapterSelectionView)

void ChapterSelectionView::Show(ScreenDataPtr) {
    chapterView->InitView();
    chapterView->Show();

    const ProgressionData& progression = CurrentProgression();
    chapterPassed = std::min(progression.lastUnlockedChapter, AppData::Instance()->MaxChapterCount());
    const auto waves = progression.passedWavesPerChapter.find(chapterPassed);
    wavePassed = waves == progression.passedWavesPerChapter.end() ? 0 : waves->second;
    // Progress beyond the last chapter counts as that chapter with all its waves: with a maximum
    // of 20 and 21 unlocked, the line stands at chapter 20, wave 100.
    if (progression.lastUnlockedChapter > chapterPassed) wavePassed = kAllWaves;
    mileStoneSliderFill->SetActive(!AppData::Instance()->isEpic);
}

void ChapterSelectionView::OnEnabled() {
    if (BottomMenuUI::IsExist()) BottomMenuUI::Instance()->ShowOkButton(true, ReturnToMainMenu);
}

void ChapterSelectionView::OnDisabled() {
    if (BottomMenuUI::IsExist() && BottomMenuUI::Instance()->IsActiveAndEnabled())
        BottomMenuUI::Instance()->ShowOkButton(false);
}

void ChapterSelectionView::OnLateFrame() {
    // The list is built over several frames, so the card may not exist yet; the length is
    // therefore worked out anew each frame.
    const Ref<ChapterButton> entry = chapterView->GetChapterCard(chapterPassed);
    if (!entry) return;
    // The fill's pivot is its foot, so a height in its own space is its length.
    mileStoneSliderFill->SetSize(kVertical, std::max(entry->ProgressHeight(wavePassed, mileStoneSliderFill), 0.0f));
}

} // namespace menu
