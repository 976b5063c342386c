#pragma once

#include "data/design/FindBy.h"
#include "data/enums/CurrencyType.h"
#include "data/enums/MenuTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

struct BadgeData {
    BadgeType type = BadgeType::None;
    Sprite sprite;
    std::string text;
    FIELDS(type, sprite, text)
};

struct BadgeSpriteMap {
    std::vector<BadgeData> badges;
    FIELDS(badges)

    /// An empty entry for a type that has none.
    BadgeData GetBadgeData(BadgeType type) const {
        const BadgeData* badge = FindBy(badges, &BadgeData::type, type);
        return badge ? *badge : BadgeData{};
    }
    Sprite GetSprite(BadgeType type) const { return GetBadgeData(type).sprite; }
    std::string GetText(BadgeType type) const { return GetBadgeData(type).text; }
};

/// The notice shown once after the app was updated.
struct UpdateInfo {
    bool showPopup = true;
    std::string title;
    std::string infoText;
    FIELDS(showPopup, title, infoText)
};

struct LanguageIconData {
    std::string localeId;
    Sprite icon;
    std::string displayName;
    bool isEnabled = true;
    FIELDS(localeId, icon, displayName, isEnabled)

    bool IsValid() const { return isEnabled && !localeId.empty() && icon; }
};

struct LanguageIconResources {
    std::vector<LanguageIconData> languageIcons;
    FIELDS(languageIcons)

    const LanguageIconData* GetLanguageIcon(std::string_view localeId) const {
        return FindBy(languageIcons, &LanguageIconData::localeId, localeId);
    }
};

struct BottomIcons {
    Sprite selectedIcon;
    Sprite defaultIcon;
    FIELDS(selectedIcon, defaultIcon)
};

using BottomBackgroundIcon = BottomIcons;

struct MainMenuThemeResources {
    /// Both lists go by screen: shop, collection, battle, guild, skills, chapter selection, merge tabs.
    std::vector<Color> colors;
    std::vector<Color> cameraColor;
    std::vector<BottomIcons> bottomIcons;
    Sprite lockIcon;
    BottomBackgroundIcon bottomBackgroundIcon;
    FIELDS(colors, cameraColor, bottomIcons, lockIcon, bottomBackgroundIcon)
};

/// How a currency is shown among the player's items.
struct ItemData {
    std::string itemName;
    Color itemColor;
    Sprite itemSprite;
    CurrencyType currencyType = CurrencyType::None;
    FIELDS(itemName, itemColor, itemSprite, currencyType)
};

struct ItemResources {
    std::vector<ItemData> itemDatas;
    FIELDS(itemDatas)
};

struct VideoData {
    int id = 0;
    std::string name;
    VideoType videoType = VideoType::None;
    /// A clip is a template that plays on a stage of its own.
    Prefab videoClip;
    FIELDS(id, name, videoType, videoClip)
};

struct VideoResources {
    std::vector<VideoData> videoResources;
    FIELDS(videoResources)
};

} // namespace data
