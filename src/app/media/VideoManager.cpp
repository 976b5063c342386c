#include "app/media/VideoManager.h"

#include "data/AppData.h"
#include "data/design/FindBy.h"
#include "data/design/menus/MenuResources.h"
#include "engine/animation/TemplateStage.h"
#include "foundation/logging/OrvCrashDebug.h"

namespace app {
namespace {

template <class UnitType>
VideoType ClipOfSameName(UnitType type) {
    return ParseEnum<VideoType>(EnumName(type)).value_or(VideoType::None);
}

Prefab FindClip(const VideoResources& resources, VideoType type) {
    const VideoData* video = FindBy(resources.videoResources, &VideoData::videoType, type);
    return video ? video->videoClip : Prefab();
}

} // namespace

REGISTER_COMPONENT(VideoManager)

VideoType VideoManager::GetVideoClipByTurretType(TurretType type) {
    return IsDefined(type) ? ClipOfSameName(type) : VideoType::None;
}

VideoType VideoManager::GetVideoClipByAbilityType(AbilityType type) {
    return IsDefined(type) ? ClipOfSameName(type) : VideoType::None;
}

VideoType VideoManager::GetVideoClipByEnemyType(EnemyType type) {
    return type == EnemyType::Infantry || type == EnemyType::HeavyInfantry ? ClipOfSameName(type) : VideoType::None;
}

VideoType VideoManager::GetVideoClipByBossType(BossType type) {
    return type == BossType::Juggernaut || type == BossType::Havoc ? ClipOfSameName(type) : VideoType::None;
}

Prefab VideoManager::PlayVideo(VideoType type) {
    const auto line = [type](const char* what) {
        return fmt::format("VideoManager.PlayVideo {} videoType={}", what, type);
    };
    const Ref<AppData> appData = AppData::Instance();
    if (!videoPlayer || !appData || !appData->videoResources) {
        OrvCrashDebug::LogError(line(videoPlayer ? "missing video resources" : "missing VideoPlayer component"));
        return {};
    }

    videoPlayer->Stop();
    Prefab clip = FindClip(*appData->videoResources, type);
    if (!clip) {
        OrvCrashDebug::LogWarning(line("missing requested clip"));
        clip = FindClip(*appData->videoResources, VideoType::Loading);
    }
    if (!clip) {
        OrvCrashDebug::LogError(line("missing fallback clip"));
        return {};
    }
    OrvCrashDebug::Log(line("START") + ", " + OrvCrashDebug::DescribeVideoClip(clip, videoPlayer->resolution));
    videoPlayer->Play(clip);
    OrvCrashDebug::Log(line("END") + ", clip=" + clip.Path());
    return clip;
}

} // namespace app
