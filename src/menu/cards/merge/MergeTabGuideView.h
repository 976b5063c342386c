#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
}

namespace menu {

class MergeGuideRuleView;

/// Lists the merge rules of the design data, one in each row.
class MergeTabGuideView : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::MergeTabGuideView; }
    void Show(ScreenDataPtr data) override;

    void OnCreated() override;

private:
    std::vector<Ref<MergeGuideRuleView>> mergeGuideRuleViews;
    Ref<Button> exitButton;
    FIELDS(mergeGuideRuleViews, exitButton)
};

} // namespace menu
