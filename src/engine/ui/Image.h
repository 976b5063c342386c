#pragma once

#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// From where an image fills. Radial goes round from the top.
ENUM(ImageFill, None, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise)

/// A picture, or a plain colour when it has no sprite. A sprite with borders is drawn as a nine-slice.
class Image : public Graphic {
public:
    const Sprite& GetSprite() const { return sprite; }
    void SetSprite(const Sprite& value) { SetAndMarkLayout(sprite, value); }
    void SetPreserveAspect(bool value) { preserveAspect = value; }

    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float value) { fillAmount = Clamp01(value); }
    ImageFill Fill() const { return fill; }

    /// Brightens the picture: 0 not at all.
    float Glow() const { return glow; }
    void SetGlow(float value) { glow = value; }
    /// A slanted band of light; `location` 0 is just before the picture and 1 just past it.
    void SetShine(float location, float strength);

    void Paint(DrawList& list, float alpha) override;
    float PreferredSize(Axis axis) override;

private:
    Rect PictureRect() const;
    ImageFill EffectiveFill() const;
    void PaintPicture(DrawList& list, const Sprite& picture, const Rect& rect, const Color& paint) const;
    void PaintLight(DrawList& list, const Rect& rect, float alpha) const;

    Sprite sprite;
    Sprite overlay;
    ImageFill fill = ImageFill::None;
    float fillAmount = 1;
    bool preserveAspect = false;
    /// Scales a nine-slice's borders, and so its corners and outline.
    float borderScale = 1;
    Rect uvRect{0, 0, 1, 1};
    bool additive = false;
    /// Whether the picture itself turns round in a mirrored layout, as an arrow should.
    bool flipsWhenMirrored = false;
    FIELDS(sprite, overlay, fill, fillAmount, preserveAspect, borderScale, uvRect, additive, flipsWhenMirrored)

    float glow = 0;
    float shineLocation = 0;
    float shineStrength = 0;
};

/// A picture that keeps its proportions and lets touches through. Without a sprite it shows nothing and takes no room.
class Icon : public Image {
public:
    Icon();
    bool IsBlank() const override { return !GetSprite(); }
    bool CollapsesInLayout() const override { return IsBlank(); }
};

/// The background of a panel, a row or a column. There is none until it is given a sprite or a colour.
class Backdrop : public Image {
public:
    bool IsBlank() const override { return !GetSprite() && GetColor() == Color::White(); }
    float PreferredSize(Axis) override { return 0; }
};

} // namespace engine
