#pragma once

#include "data/enums/EClipType.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

/// Which wave banners the battle shows. Also the remote value "wave_banner_config".
struct WaveBannerConfig {
    bool showEnemyBanner = true;
    bool showBossBanner = true;
    bool showWaveCompleteBanner = true;
    FIELDS(showEnemyBanner, showBossBanner, showWaveCompleteBanner)

    void SetData(const WaveBannerConfig& data) { *this = data; }
};

using WaveBannerDTO = WaveBannerConfig;

ENUM(WavePreviewContext, Tutorial = 0, InGame = 1)

/// The remote value "wave_preview".
struct WavePreviewDTO {
    bool tutorialPreview = false;
    bool inGamePreview = false;
    FIELDS(tutorialPreview, inGamePreview)
};

/// Where the preview of the coming wave may open.
struct WavePreviewConfig {
    bool tutorialPreview = true;
    bool inGamePreview = true;
    FIELDS(tutorialPreview, inGamePreview)

    bool IsEnabled(WavePreviewContext context) const {
        return context == WavePreviewContext::InGame ? inGamePreview : tutorialPreview;
    }
    void SetData(const WavePreviewDTO& data) { *this = {data.tutorialPreview, data.inGamePreview}; }
};

ENUM(WaveIncomingType, EnemyIncoming = 0, BossIncoming = 1, EnemyWaveCompleted = 2, BossWaveCompleted = 3)

/// The look of one kind of wave banner.
struct WaveIncomingUiDto {
    WaveIncomingType type = WaveIncomingType::EnemyIncoming;
    std::string title;
    Sprite bannerSprite;
    Sprite iconSprite;
    Sprite firstSideSprite;
    Sprite secondSideSprite;
    EClipType audioType{};
    FIELDS(type, title, bannerSprite, iconSprite, firstSideSprite, secondSideSprite, audioType)

    /// Boss banners show their boss's icon.
    bool ShouldModifyIcon() const {
        return type == WaveIncomingType::BossIncoming || type == WaveIncomingType::BossWaveCompleted;
    }
};

struct WaveIncomingBannerResources {
    std::vector<WaveIncomingUiDto> waveIncomingUiData;
    FIELDS(waveIncomingUiData)
};

} // namespace data
