#include "battle/flow/BattleBoot.h"

#include "analytics/AnalyticManager.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/damage/feedback/FeedbackManager.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/BattlePowers.h"
#include "battle/flow/camera/BattleCamera.h"
#include "battle/flow/cards/DrawCardSystem.h"
#include "battle/flow/savedrun/ChapterScreenshot.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ui/screen/GameCloudHandlerUI.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/chapters/GameLevelResources.h"
#include "engine/Application.h"
#include "engine/ArtPreparation.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/render/world/SpriteRenderer.h"
#include "foundation/pooling/ObjectPool.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace battle {

using analytics::AnalyticManager;

namespace {

constexpr double kPoolDelaySeconds = 0.1;
constexpr double kSettleSeconds = 2;
constexpr int kPortraitSize = 256;
constexpr int kShaderSteps = 12;

Task<> StartMusic() {
    const Ref<app::SoundManager> sound = app::SoundManager::Instance();
    if (!sound) co_return;
    co_await Until([sound] { return sound->IsInitialized() || sound->HasFailed(); });
    sound->PlayMusic(EClipType::Music_Game);
}

void TurnDamageTextsOn() {
    Device().preferences->SetInt("DamageTextState", 1);
    if (const Ref<FeedbackManager> feedback = FeedbackManager::Instance()) feedback->SetShowDamageFeedback(true);
}

/// Those of frames and those of pictures, in one as small as a portrait: a new surface takes as long again. Each step
/// adds to the sample, as all of it at once would hold the loading view still for a second.
void PrepareShaders(int step) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera || !LevelManager::Instance()) return;
    const Ref<SceneObject> sample = Prefab("app/ShaderSample").Instantiate();
    const std::vector<Ref<MeshRenderer>> models = sample->GetComponentsInChildren<MeshRenderer>();
    models[0]->coat = LevelManager::Instance()->Materials().tileMaterial;
    models[1]->coat = LevelManager::Instance()->Materials().straightShapeRoadMaterial;
    // Textures whose sides are powers of two have a shader of their own.
    const std::vector<Ref<SpriteRenderer>> pictures = sample->GetComponentsInChildren<SpriteRenderer>();
    pictures[0]->sprite = Sprite::FromTexture(Texture::Create(8, 8));
    pictures[1]->sprite = Sprite::FromTexture(Texture::Create(9, 9));
    for (int part = sample->ChildCount() * step / kShaderSteps; part < sample->ChildCount(); ++part)
        sample->Child(part)->SetActive(false);
    Renderer::Rehearse(*camera);
    camera->Capture(kPortraitSize, kPortraitSize);
    sample->SetActive(false);
    sample->Destroy();
}

/// So that the first frame with the board, and the one that prepares its picture, have less to do. Each of the first
/// steps has a frame of its own.
void PrepareBoard(const Asset<data::ChapterThemeConfig>& theme) {
    ArtPreparation::BeginScene();
    for (int step = 1; step <= kShaderSteps; ++step)
        ArtPreparation::QueueWork([step] { PrepareShaders(step); });
    ArtPreparation::QueueWork(ChapterScreenshot::Prepare);
    ArtPreparation::Queue(theme->backgroundIslandSprite);
    const BoardMaterials& materials = LevelManager::Instance()->MaterialsOf(theme.Shared());
    for (const auto& coat : {materials.tileMaterial, materials.straightShapeRoadMaterial, materials.lShapeRoadMaterial})
        ArtPreparation::QueueCoat(coat);
    ArtPreparation::QueueFolders(
        {"fx", "battle", "board", "abilities", "results", "roads", "icons/prints", "icons/stats"});
}

/// The pictures that the hand will show: each tower of the deck has one for every level in the battle.
void PrepareCardPictures() {
    const AppData& design = *AppData::Instance();
    for (const auto& card : design.GetPlayerCurrentDeck().PlayerTurrets->Turrets()) {
        if (!card) continue;
        if (const auto tower = design.GetTurretItemDataByType(card->turretType)) ArtPreparation::Queue(tower->sprite);
        for (const TurretIconData& entry : design.turretIconResources->turretIcons) {
            if (entry.turretType == card->turretType) std::ranges::for_each(entry.icons, ArtPreparation::Queue);
        }
    }
}

} // namespace

REGISTER_COMPONENT(BattleBoot)

Task<> BattleBoot::Boot() {
    app::NavigationManager::Instance()->ShowLoading(true);
    co_await StartMusic();
    game->SetState(GameState::Play);
    if (game->IsTutorial()) TurnDamageTextsOn();

    if (camera->MainCamera()) {
        PrepareBoard(ChosenChapter().chapterThemeConfig);
        co_await InitiatePools();
        co_await BuildBattle();
        ArtPreparation::QueueWork(ChapterScreenshot::Prepare);
        ArtPreparation::QueueScene();
        PrepareCardPictures();
        ReportStart();
    } else {
        BetterDebug::Log("CAMERA NOT FOUND IN THE SCENE");
    }
    Reveal();

    AnalyticManager::LogEvent("InGame_Event_Waiting2SecondsForPhysics");
    const char* reportIfLeft = "InGame_Event_IsCancellationRequested_1";
    const Finally reportLeaving([&] {
        if (reportIfLeft) AnalyticManager::LogEvent(reportIfLeft);
    });
    co_await RealSeconds(kSettleSeconds);

    reportIfLeft = "InGame_Event_IsCancellationRequested_2";
    if (currentChapter) co_await WaveManager::Instance()->Init(*currentChapter);
    reportIfLeft = nullptr;
    AnalyticManager::LogEvent("InGame_Event_WaveManagerInitComplete");

    // The first offer is usually open by now, and keeps its hand.
    if (game->GameState() != GameState::SuggestCard) game->ChangeUIState(GameUIState::GamePlayState);
    AnalyticManager::LogEvent("InGame_Event_State_GamePlayState");
    isDone = true;
}

const ChapterConfig& BattleBoot::ChosenChapter() const {
    const Ref<AppData> appData = AppData::Instance();
    return game->IsTutorial() ? *appData->gameLevelResources->tutorialChapter : appData->GetCurrentLevelConfig();
}

Task<> BattleBoot::InitiatePools() {
    const std::vector<Ref<ObjectPool>> pools = poolParent->GetComponentsInChildren<ObjectPool>();
    co_await RealSeconds(kPoolDelaySeconds);
    for (const Ref<ObjectPool>& pool : pools)
        co_await pool->Init();
    SpawnManager::Instance()->Init(pools);
}

Task<> BattleBoot::BuildBattle() {
    currentChapter = &ChosenChapter();
    DamageStatsService::ResetRun();
    GameUI::Instance()->InitView();
    powers->InitAbility();
    powers->InitBooster();
    co_await LevelManager::Instance()->Init(*currentChapter);
    DrawCardSystem::Instance()->Init();
    camera->FrameMainHall();
}

void BattleBoot::ReportStart() {
    BattleAnalytics::LogChapterStart();
    game->trackApplicationFocusChanges = true;
    BattleAnalytics::LogActiveDeck();

    const int chapter = BattleAnalytics::ChapterNumber();
    BetterDebug::Log("PLAYING CHAPTER =>{}", chapter);
    CurrentProgression().lastPlayedChapter = chapter;
    Hub().SaveProfile();
}

void BattleBoot::Reveal() {
    if (cloudParticle) cloudParticle->Play();
    const Ref<app::NavigationManager> navigation = app::NavigationManager::Instance();
    GameCloudHandlerUI::Instance()->Init();
    navigation->ShowLoading(false);
    navigation->ShowSplash(false);
    AnalyticManager::LogEvent("InGame_Event_HandlingSplash");
    if (!navigation->IsSplashActive()) return;
    BattleAnalytics::LogSplashEnd();
    AnalyticManager::LogEvent("InGame_Event_IsSplashActive");
}

} // namespace battle
