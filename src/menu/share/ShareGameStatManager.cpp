#include "menu/share/ShareGameStatManager.h"

#include "analytics/AnalyticManager.h"
#include "app/region/TimezoneManager.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "battle/ui/results/share/ShareStatScreen.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "engine/Engine.h"
#include "engine/render/Camera.h"
#include "menu/share/ScreenShotCameraController.h"
#include "platform/DeviceInfo.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace menu {

namespace {

constexpr int kJpegQuality = 95;
/// How far the camera's aim is drawn from the roads' middle to the main hall.
constexpr float kHallWeight = 0.2f;

struct RoadSpread {
    Vec3 mean{0};
    Vec3 topLeft{0};
    Vec3 bottomLeft{0};
};

RoadSpread MeasureRoads() {
    std::vector<Vec3> points;
    for (const Ref<battle::Road>& road : battle::PathManager::Instance()->AllRoads()) {
        for (const Ref<Transform>& point : road->Points())
            points.push_back(point->Position());
    }
    if (points.empty()) return {};

    Vec3 sum{0};
    Vec3 least = points.front();
    Vec3 most = points.front();
    for (const Vec3& point : points) {
        sum += point;
        least = glm::min(least, point);
        most = glm::max(most, point);
    }
    const Vec3 mean = sum / static_cast<float>(points.size());
    return {mean, {least.x, mean.y, most.z}, {least.x, mean.y, least.z}};
}

void ReportShare() {
    const battle::GameManager& game = *battle::GameManager::Instance();
    const battle::WaveManager& waves = *battle::WaveManager::Instance();
    analytics::AnalyticData data{{"DeviceID", Device().device->deviceId},
                                 {"DateTime", app::TimeManager::UtcNow().ToString()},
                                 {"country", app::TimezoneManager::GetCity()},
                                 {"GameState", EnumName(game.GameState())},
                                 {"Chapter", std::to_string(game.CurrentChapter()->season)},
                                 {"GameMode", EnumName(AppData::Instance()->gameMode)}};
    if (waves.CurrentWaveIndex() < waves.TotalWaveCount()) data["Wave"] = std::to_string(waves.CurrentWaveIndex() + 1);
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::StatsShared, std::move(data));
}

} // namespace

ShareGameStatManager::ShareGameStatManager(Service<IEvent> events, Service<app::IShareService> shareService)
    : shareService(std::move(shareService)) {
    events->ListenToEvent(EEventType::OnShareClick, this, &ShareGameStatManager::Share);
}

ShareGameStatManager::~ShareGameStatManager() {
    if (_screenshotCamera) _screenshotCamera->Owner()->Destroy();
}

void ShareGameStatManager::Initialization(Service<IVariableDatabase> resources) {
    const auto prefab = resources->GetDataObject<Prefab>("ScreenShotCamera");
    if (!prefab) return Log::Error("There is no ScreenShotCamera, so runs are shared without a picture.");
    const Ref<SceneObject> camera = prefab->InstantiateInactive();
    camera->KeepAcrossScenes();
    _screenshotCamera = camera->GetComponent<ScreenShotCameraController>();
}

void ShareGameStatManager::Share() {
    ReportShare();
    std::string picture;
    RunGuarded(this, [&] { picture = TakePicture(); });
    const std::string text = fmt::format("{} #bastionfall \n Android:{} \n iOS:{}", Localize("_SHARE_MESSAGE"),
                                         shareService->AndroindShareLink(), shareService->IosShareLink());
    shareService->NativeShare(picture, "", text, "");
}

void ShareGameStatManager::FrameBoard() {
    const RoadSpread roads = MeasureRoads();
    const Vec3 hall = battle::LevelManager::Instance()->MainHall()->GetTransform()->Position();
    const Camera& battleCamera = *Camera::Main();
    _screenshotCamera->MatchLook(battleCamera);
    _screenshotCamera->Setup(Lerp(roads.mean, hall, kHallWeight), battleCamera.GetTransform()->Rotation(),
                             roads.topLeft, roads.bottomLeft);
}

std::string ShareGameStatManager::TakePicture() {
    if (!_screenshotCamera) return {};
    FrameBoard();
    _screenshotCamera->Card()->SetupData(battle::DamageStatsService::GetSnapshot());
    const Bitmap picture = _screenshotCamera->Capture();
    if (picture.IsEmpty()) return {};
    Device().files->Replace(kPictureFile, picture.EncodeJpeg(kJpegQuality));
    return Device().files->PathOf(kPictureFile);
}

} // namespace menu
