#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class RectTransform;
class Text;
} // namespace engine

namespace battle {

/// A line of text that floats over the board and faces the camera. It never opens in the tutorial.
class BoardBubble : public Component, public IUIView {
public:
    void InitView() override;
    void UpdateView();
    void Hide();
    bool IsShown() const;

    void OnLateFrame() override;

protected:
    virtual std::string_view TextKey() const = 0;

private:
    Ref<RectTransform> root;
    Ref<Text> descriptionText;
    FIELDS(root, descriptionText)

    Tween popIn;
};

/// Says that the held item cannot stand where it is.
class CannotPlaceUI : public BoardBubble {
    std::string_view TextKey() const override { return "_MSG_CANT_PLACE_HERE"; }
};

/// Asks whether to delete the selected tower; the item controller has the buttons.
class ConfirmDeleteUI : public BoardBubble {
    std::string_view TextKey() const override { return "_MSG_DO_YOU_WANT_TO_DELETE_THIS_TOWER"; }
};

} // namespace battle
