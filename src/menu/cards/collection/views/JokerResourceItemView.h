#pragma once

#include "data/design/cards/RarityResources.h"
#include "data/enums/CardTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// A counter of jokers of one kind and rank. A tap explains them, unless its owner sets another action.
/// Its templates are "cards/Joker<JokerKind>".
class JokerResourceItemView : public Component {
public:
    void OnBound() override;
    void Initialize(JokerKind jokerKind, RarityType rank, int count);
    void ShowInfo();
    /// With an empty action the view ignores taps.
    void SetClickAction(std::function<void()> action);
    void SetNotMergeableVisible(bool visible);
    Sprite Icon() const;
    static Sprite GetJokerItemIcon(JokerKind jokerKind, const RarityData& rank);

private:
    Ref<Text> countText;
    Ref<Image> rarityBackground;
    Ref<Button> itemButton;
    Ref<Image> itemIcon;
    OptionalRef<SceneObject> notMergeableView;
    FIELDS(countText, rarityBackground, itemButton, itemIcon, notMergeableView)

    JokerKind _kind = JokerKind::None;
    RarityType _rarity = RarityType::None;
};

} // namespace menu
