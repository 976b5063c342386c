#include "menu/frame/LockedFeature.h"

#include "data/AppData.h"

namespace menu {

std::string WhyLocked(FeatureType feature, std::string_view textKey) {
    return Messages::GetUnlockAtChapter(AppData::Instance()->GetFeatureRequiredChapterByType(feature), textKey);
}

} // namespace menu
