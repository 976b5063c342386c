#include "playtest/Playtest.h"

#include "data/check/DesignCheck.h"
#include "data/design/DesignData.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/rewards/SeasonPassConfigSO.h"
#include "engine/assets/Content.h"

namespace playtest {

using namespace data;

namespace {
void CheckDesign(support::Harness&, Json& report) {
    DesignData design;
    design.LoadDesignData();
    for (const DesignProblem& problem : FindDesignProblems(design))
        Content::ReportProblem("design/" + problem.file + ".json", 0, problem.message);
    for (const std::string& problem : design.seasonPassConfig->GetValidationErrors())
        Content::ReportProblem("design/rewards/SeasonPass.json", 0, problem);

    const auto count = [&report](const char* name, const auto& rows) {
        report.Set(name, static_cast<int>(rows.size()));
    };
    count("towers", design.deckItemResources->turrets);
    count("enemies", design.enemyResources->enemiesData);
    count("bosses", design.bossResources->bossDatas);
    count("abilities", design.abilityResources->abilityDatas);
    count("chapters", design.gameLevelResources->chapterConfig);
}

const ContentCheck kDesign({"design", CheckDesign});
} // namespace

} // namespace playtest
