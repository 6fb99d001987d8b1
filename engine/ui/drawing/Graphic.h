#pragma once

#include <optional>

#include "engine/core/Colour.h"
#include "engine/render/materials/Material.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

class Painter;

// Something that a canvas shows in its object's rectangle. Figures, radar charts and ribbons derive from it and paint their own mesh.
// Nothing is kept from frame to frame, so colour, position, turn and scale are free to write at any time.
class Graphic : public RectComponent {
public:
    Colour GetColour() const { return colour_.value_or(defaultColour_); }
    void SetColour(Colour colour) { colour_ = colour; }
    float Alpha() const { return GetColour().a; }
    void SetAlpha(float alpha) { SetColour(GetColour().WithAlpha(alpha)); }

    // Whether it catches the pointer. Decoration above a button must not.
    bool hits = true;
    // Asked about a point of its own space that lies inside the rectangle.
    virtual bool IsSolidAt(Vec2 point) const { return true; }

    // None: the interface's own shader. With a material it costs a draw call; the shader's vPoint is then the point in the object's own
    // space, and vValues the rectangle there: left, bottom, right, top.
    AssetRef<Material> material;
    Values values;  // cover those of the material for this graphic alone

    // The mesh hook, called for each frame that is drawn. It must not change the tree.
    virtual void Paint(Painter& painter) = 0;

    // A subclass that overrides one of these calls it too.
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<Graphic>& f);

protected:
    // A label's style colours it until a colour is set.
    std::optional<Colour> colour_;
    Colour defaultColour_;

private:
    friend class DrawOrder;

    size_t placeInOrder_ = 0;
};

// Draws a line round the pictures and labels of its object. Labels take the larger of the two distances all round.
class Outline final : public RectComponent {
public:
    Colour colour = Colour::black;
    Vec2 distance{2};

    void OnEnabled() override { Enter(&Rect::Beside::outline); }
    void OnDisabled() override { Leave(&Rect::Beside::outline); }
    static void Describe(Fields<Outline>& f);
};

}  // namespace tallivar
