#include "battle/flow/BattleArtPreparation.h"

#include "battle/board/LevelManager.h"
#include "battle/flow/savedrun/ChapterScreenshot.h"
#include "data/AppData.h"
#include "data/cards/CardList.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/chapters/ChapterThemeConfig.h"
#include "engine/ArtPreparation.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/render/world/SpriteRenderer.h"

namespace battle::BattleArtPreparation {

namespace {

constexpr int kPortraitSize = 256;
constexpr int kShaderSteps = 12;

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

/// The pictures that the hand will show: each tower of the deck has one for every level in the battle. Then the
/// blueprints that may drop.
void PrepareCardPictures() {
    const AppData& design = *AppData::Instance();
    for (const auto& card : design.GetPlayerCurrentDeck().PlayerTurrets->Turrets()) {
        if (!card) continue;
        if (const auto tower = design.GetTurretItemDataByType(card->turretType)) ArtPreparation::Queue(tower->sprite);
        for (const TurretIconData& entry : design.turretIconResources->turretIcons) {
            if (entry.turretType == card->turretType) std::ranges::for_each(entry.icons, ArtPreparation::Queue);
        }
    }
    for (const auto& tower : design.turrets)
        ArtPreparation::Queue(tower->blueprintSprite);
}

} // namespace

void QueueBoard(const Asset<ChapterThemeConfig>& theme) {
    ArtPreparation::BeginScene();
    // Each of these steps has a frame of its own.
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

void QueueScreen() {
    ArtPreparation::QueueWork(ChapterScreenshot::Prepare);
    ArtPreparation::QueueScene();
    PrepareCardPictures();
}

} // namespace battle::BattleArtPreparation
