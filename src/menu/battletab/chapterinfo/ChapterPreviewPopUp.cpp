#include "menu/battletab/chapterinfo/ChapterPreviewPopUp.h"

#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/design/FindBy.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/enums/EnemyTypes.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/battletab/ChapterTally.h"
#include "menu/battletab/chapterinfo/ChapterPreviewRewardInfoCard.h"
#include "menu/battletab/chapterinfo/ChapterPreviewWaveInfoCard.h"

namespace menu {
namespace {

/// The chapter index from which each chest card is shown.
constexpr int kFirstSeasonOfCard[] = {0, 1, 3, 4};

} // namespace

REGISTER_COMPONENT(ChapterPreviewPopUp)

void ChapterPreviewPopUp::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
    closeRewardDetailButton->onClick.Subscribe(this, &ChapterPreviewPopUp::CloseInfoPanels);
    for (const auto& card : rewardInfoCards)
        card->onInfoOpened.Subscribe(this, [this] { ActiveInfoCloseButton(true); });
}

void ChapterPreviewPopUp::InitView(const ChapterConfig& chapter) {
    titleText->SetKey(chapter.levelName);
    CloseInfoPanels();
    for (size_t i = 0; i < rewardInfoCards.size(); ++i) {
        const bool isShown = i >= std::size(kFirstSeasonOfCard) || std::max(chapter.season, 0) >= kFirstSeasonOfCard[i];
        rewardInfoCards[i]->SetActive(isShown);
        if (isShown) rewardInfoCards[i]->UpdateView(chapter);
    }
    ShowWaves(chapter);
}

void ChapterPreviewPopUp::ShowWaves(const ChapterConfig& chapter) {
    for (const auto& card : waveEnemyInfoCards)
        card->SetActive(false);
    const ChapterTally tally = ChapterTally::Of(chapter);
    size_t shown = 0;
    for (const EnemyData& enemy : AppData::Instance()->enemyResources->enemiesData) {
        const auto* troop = FindBy(tally.troops, &EnemyDistributionData::EnemyType, enemy.enemyType);
        if (!troop) continue;
        if (shown == waveEnemyInfoCards.size())
            waveEnemyInfoCards.push_back(waveCardTemplate.Instantiate<ChapterPreviewWaveInfoCard>(waveCardsParent));
        waveEnemyInfoCards[shown++]->UpdateView({enemy.enemyName, troop->EnemyCount, enemy.enemyMinimalIcon});
    }
    waveBossInfoCard->UpdateView({.EnemyCount = static_cast<int>(tally.bossNames.size())});
    waveBossInfoCard->Owner()->SetAsLastSibling();
}

void ChapterPreviewPopUp::CloseInfoPanels() {
    for (const auto& card : rewardInfoCards)
        card->CloseInfoPanel();
    ActiveInfoCloseButton(false);
}

void ChapterPreviewPopUp::ActiveInfoCloseButton(bool active) {
    closeRewardDetailButton->SetActive(active);
}

} // namespace menu
