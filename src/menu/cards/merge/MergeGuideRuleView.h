#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine
namespace data {
struct MergeGuideRuleConfig;
struct RarityData;
} // namespace data

namespace menu {

/// A blank card in the colour of a rank.
struct MergeGuideCardView {
    Ref<Image> rarityBackground;
    Ref<Text> rarityText;
    FIELDS(rarityBackground, rarityText)

    /// Null hides the card.
    void UpdateView(const RarityData* rank) const;
};

/// One row of the merge guide: the cards that go in, and the one that comes out.
class MergeGuideRuleView : public Component {
public:
    void UpdateView(const MergeGuideRuleConfig& rule);

private:
    std::vector<MergeGuideCardView> inputRuleViews;
    MergeGuideCardView resultRuleView;
    /// The plus signs between the input cards.
    std::vector<Ref<SceneObject>> addIcons;
    FIELDS(inputRuleViews, resultRuleView, addIcons)
};

} // namespace menu
