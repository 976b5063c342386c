/*
 * Holds the texts, icon and button flag of system-message popups as plain records, each tagged
 * with its popup type; users of the list search it themselves.
 */
#pragma once

#include "data/enums/MenuTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

/// What one system-message popup shows.
struct PopupViewData {
    SystemMessagePopupType popupType = SystemMessagePopupType::None;
    std::string title;
    std::string message;
    std::string description;
    Sprite icon;
    bool hideButton = false;
    FIELDS(popupType, title, message, description, icon, hideButton)
};

struct PopupResources {
    std::vector<PopupViewData> systemMessagePopupDatas;
    FIELDS(systemMessagePopupDatas)
};

} // namespace data
