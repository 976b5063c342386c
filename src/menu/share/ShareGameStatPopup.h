#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Text;
} // namespace engine

namespace menu {

/// Spare: a frame for a run's picture. It has no screen id and shares nothing itself: `ShareGameStatManager` does.
class ShareGameStatPopup : public app::UIPopup {
public:
    void Show(ScreenDataPtr data) override;
    void Hide() override { SetActive(false); }

private:
    Ref<Text> titleLable;
    FIELDS(titleLable)
};

} // namespace menu
