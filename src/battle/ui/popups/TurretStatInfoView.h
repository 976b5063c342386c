#pragma once

#include "data/design/StatData.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace battle {

/// One row of the tower info popup.
class TurretStatInfoView : public Component {
public:
    void InitView();
    void UpdateView(const StatData& stat);
    void Hide();
    bool IsShown() const;

private:
    Ref<Transform> root;
    Ref<Image> iconView;
    Ref<Text> nameView;
    Ref<Text> numberView;
    FIELDS(root, iconView, nameView, numberView)

    Tween popIn;
};

} // namespace battle
