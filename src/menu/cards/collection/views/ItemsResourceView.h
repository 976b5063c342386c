#pragma once

#include "data/cards/views/CardViewData.h"
#include "data/enums/RewardType.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// The counter of one item currency; a tap explains it. Its template is "cards/ItemCounter".
class ItemsResourceView : public Component {
public:
    void Show(const ItemsResourceViewData& data);
    /// The reward type that bears the currency's name.
    static RewardType GetRewardType(CurrencyType currency);

private:
    Ref<Button> itemResourceButton;
    Ref<Image> itemBackGroundImage;
    Ref<Image> itemImage;
    Ref<Text> numberText;
    FIELDS(itemResourceButton, itemBackGroundImage, itemImage, numberText)
};

} // namespace menu
