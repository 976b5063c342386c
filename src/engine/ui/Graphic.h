#pragma once

#include "engine/ui/UiComponent.h"

namespace engine {

class DrawList;

/// Something that a canvas draws and that a touch can hit. Parents are drawn before their children.
class Graphic : public LayoutComponent {
public:
    const Color& GetColor() const { return color; }
    void SetColor(const Color& value) { color = value; }
    float Alpha() const { return color.a; }
    void SetAlpha(float value) { color.a = value; }
    /// A second colour that multiplies the first, for states that come and go.
    const Color& Tint() const { return tint; }
    void SetTint(const Color& value) { tint = value; }
    float Grey() const { return grey; }
    void SetGrey(float value) { grey = value; }
    bool IsRaycastTarget() const { return raycastTarget; }
    void SetRaycastTarget(bool value) { raycastTarget = value; }
    /// Off the screen, or wholly outside a mask.
    bool IsCulled() const;

    /// Adds its shapes in its own rectangle's space. `alpha` is that of the groups above it.
    virtual void Paint(DrawList& list, float alpha) = 0;
    /// The size that its content asks for. The height is asked for once the width is settled.
    virtual float PreferredSize(Axis) { return 0; }
    /// A blank graphic is neither drawn nor hit.
    virtual bool IsBlank() const { return false; }
    virtual bool CollapsesInLayout() const { return false; }

protected:
    Color PaintColor(float alpha) const { return color * tint * Color::White().WithAlpha(alpha); }

private:
    Color color;
    float grey = 0;
    bool raycastTarget = true;
    FIELDS(color, grey, raycastTarget)

    Color tint;
};

} // namespace engine
