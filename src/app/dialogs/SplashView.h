#pragma once

#include "data/enums/EventType.h"
#include "data/enums/ShopTypes.h"
#include "engine/render/Sprite.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace engine {
class CanvasGroup;
class Image;
class Slider;
} // namespace engine

namespace app {

struct EventBackGround {
    Sprite sprite;
    EventType eventType = EventType::None;
    FIELDS(sprite, eventType)
};

/// The full-screen picture with a progress bar, shown while the app starts and while the menu prepares itself. It
/// advertises the offer pack that the player has on offer, if there is one.
class SplashView : public SceneSingleton<SplashView> {
public:
    void OnBound() override;
    void OnFrame() override;

    void InitView();
    /// Gives the fade-in, which may be awaited.
    Tween ShowSplash();
    void HideSplash();
    bool IsShown() const { return root->IsActive(); }

    /// The bar glides towards the highest progress reported, from 0 to 1.
    void SetProgress(float progress);
    void UpdateSplashBg(EventType type);

private:
    struct IconSlot {
        Ref<Image> image;
        Sprite defaultSprite;
    };

    void ChooseBackground();
    void ApplyIcon(const Sprite& icon, SplashIconLocation location);

    Ref<SceneObject> root;
    Ref<CanvasGroup> canvasGroup;
    Ref<Slider> slider;
    std::vector<EventBackGround> eventBackGrounds;
    Ref<Image> bgImage;
    Ref<Image> topIconImage;
    Ref<Image> middleIconImage;
    Ref<Image> downIconImage;
    FIELDS(root, canvasGroup, slider, eventBackGrounds, bgImage, topIconImage, middleIconImage, downIconImage)

    std::map<SplashIconLocation, IconSlot> iconSlots;
    float _overallProgress = 0;
};

} // namespace app
