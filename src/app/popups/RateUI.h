#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace app {

/// Asks for a rating. Four or five stars lead to the store page, fewer to the support contact.
class RateUI : public UIPopup {
public:
    UIScreenName Name() const override { return UIScreenName::RatePopup; }
    void OnCreated() override;
    void Show(ScreenDataPtr data) override;
    void Hide() override;

private:
    Task<> PopStarsIn();
    void SelectStars(int count);
    void Rate();

    Ref<Button> rateButton;
    Ref<Button> laterButton;
    std::vector<Ref<Image>> stars;
    std::vector<Ref<Button>> starButtons;
    FIELDS(rateButton, laterButton, stars, starButtons)

    int selectedStars = 0;
};

} // namespace app
