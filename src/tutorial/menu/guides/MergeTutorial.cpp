#include "tutorial/menu/guides/MergeTutorial.h"

#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/views/UnlockedTowerView.h"
#include "menu/cards/merge/TurretMergeTabManager.h"
#include "tutorial/menu/HeldList.h"
#include "tutorial/menu/TabLocators.h"
#include "tutorial/menu/TutorialContext.h"

namespace tutorial {
namespace {

using Action = TutorialContext::Action;

constexpr const char* AnalyticsMergeFirstCardClicked = "MergeTutorial_MergeFirstCardClicked";
constexpr const char* AnalyticsMergeSecondCardClicked = "MergeTutorial_MergeSecondCardClicked";
constexpr const char* AnalyticsMergeThirdCardClicked = "MergeTutorial_MergeThirdCardClicked";
constexpr const char* AnalyticsCollectionTabClicked = "MergeTutorial_CollectionTabClicked";
constexpr const char* AnalyticsMergePageOpened = "MergeTutorial_MergePageOpened";
constexpr const char* AnalyticsMergeButtonClicked = "MergeTutorial_MergeButtonClicked";

constexpr std::array kCardEvents = {AnalyticsMergeFirstCardClicked, AnalyticsMergeSecondCardClicked,
                                    AnalyticsMergeThirdCardClicked};

/// A card of the first of the largest groups; none when that is too small to merge.
TurretItemPtr TryFindMergeTarget() {
    const auto cards = CurrentInventory().GetAllPlayerTurrets();
    TurretItemPtr target;
    auto largest = std::ssize(kCardEvents) - 1;
    for (const TurretItemPtr& card : cards) {
        if (card->rarityType == menu::UnlockedTowerView::MaxRarity) continue;
        const auto count = std::ranges::count_if(cards, [&](const TurretItemPtr& other) {
            return other->turretType == card->turretType && other->rarityType == card->rarityType;
        });
        if (count <= largest) continue;
        largest = count;
        target = card;
    }
    return target;
}

Ref<menu::TurretMergeTabManager> OpenScreen() {
    return app::NavigationManager::Instance()->CurrentMenu().As<menu::TurretMergeTabManager>();
}

Ref<Button> ConfirmButton() {
    return OpenScreen()->ConfirmMergeButton();
}

Action AttachToCard(Ref<Button> card, Action fire) {
    OpenScreen()->SetTutorialCardGate(true, card);
    // This listener comes after the card's own, which has selected it by then.
    return TutorialContext::AttachToClick(card, [fire] {
        OpenScreen()->SetTutorialCardGate(true);
        fire();
    });
}

Task<> OpenMergeScreen(TutorialContext ctx) {
    const Ref<menu::CollectionTabUI> page = menu::CollectionTabUI::Instance();
    const HeldList list(page->ScrollRect());
    const auto locate = [&] { return list.Reveal(page->MergeButton()); };
    co_await ctx.FocusUntilClick(locate, StepContext::Page(menu::kCollectionPage),
                                 {.hand = HandPosition::Left, .mirrorHand = true, .message = "_GUIDE_MERGE"});
}

} // namespace

REGISTER_COMPONENT(MergeTutorial)

bool MergeTutorial::CanExecute() const {
    return TryFindMergeTarget() != nullptr;
}

Task<> MergeTutorial::RunAsync(TutorialContext ctx) {
    LogStart();
    const TurretItemPtr sample = TryFindMergeTarget();
    if (!sample) throw TutorialAbortException("No turret group of 3+ to merge.");
    if (co_await ctx.FocusTab(CollectionTab, menu::kCollectionPage, {.message = "_GUIDE_MERGE_CARDS"}))
        LogTutorialAction(AnalyticsCollectionTabClicked);
    co_await OpenMergeScreen(ctx);
    LogTutorialAction(AnalyticsMergePageOpened);
    co_await MergeCards(ctx, sample);
    LogComplete();
    MarkCompleted(); // the game may be closed during the wait
    // The next tutorial would leave the screen in the middle of the merge.
    co_await TutorialContext::WaitFor([] { return !OpenScreen(); });
}

Task<> MergeTutorial::MergeCards(TutorialContext ctx, TurretItemPtr sample) {
    const auto isOpen = [] { return static_cast<bool>(OpenScreen()); };
    if (!co_await TutorialContext::WaitFor(isOpen)) throw TutorialAbortException("The merge screen never opened.");
    const Ref<menu::TurretMergeTabManager> screen = OpenScreen();
    const HeldList list(screen->MergeScrollRect());
    const Finally openGate([screen] {
        if (screen) screen->SetTutorialCardGate(false);
    });

    // The higher ranks need only two cards.
    for (size_t index = 0; index < kCardEvents.size() && !screen->IsReadyToMerge(); ++index) {
        const auto locate = [&] {
            const auto views = screen->GetTurretsView(sample->turretType, sample->rarityType);
            if (index < views.size()) return list.Reveal(views[index]->Button());
            // Rows out of sight have no views.
            list.StepDown();
            return Ref<Button>();
        };
        co_await ctx.FocusUntilSignal(locate, StepContext::MainMenu(), AttachToCard,
                                      {.hand = HandPosition::Right, .message = "_GUIDE_MERGE_PICK"});
        LogTutorialAction(kCardEvents[index]);
    }
    co_await ctx.FocusUntilClick(ConfirmButton, StepContext::MainMenu(),
                                 {.mirrorHand = true, .message = "_GUIDE_MERGE_CONFIRM"});
    LogTutorialAction(AnalyticsMergeButtonClicked);
}

} // namespace tutorial
