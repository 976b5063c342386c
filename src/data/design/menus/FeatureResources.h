#pragma once

#include "data/design/FindBy.h"
#include "data/enums/FeatureType.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

/// How a newly unlocked feature is announced.
struct FeatureData {
    int id = 0;
    FeatureType featureType = FeatureType::None;
    Sprite icon;
    std::string title;
    std::string description;
    std::string subtitle;
    Vec2 iconScale{1, 1};
    FIELDS(id, featureType, icon, title, description, subtitle, iconScale)
};

struct FeatureDataResources {
    std::vector<FeatureData> featureDatas;
    FIELDS(featureDatas)
};

struct FeatureUnlockSchedule {
    FeatureType featureType = FeatureType::None;
    /// The last unlocked chapter from which the feature is open.
    int requiredChapter = 0;
    /// From here on its button is shown, locked until then.
    int appearsInChapter = 0;
    FIELDS(featureType, requiredChapter, appearsInChapter)
};

struct FeatureUnlockConfig {
    std::vector<FeatureUnlockSchedule> featureUnlockSchedules;
    FIELDS(featureUnlockSchedules)

    const FeatureUnlockSchedule* GetFeatureScheduleByType(FeatureType type) const {
        return FindBy(featureUnlockSchedules, &FeatureUnlockSchedule::featureType, type);
    }
};

} // namespace data
