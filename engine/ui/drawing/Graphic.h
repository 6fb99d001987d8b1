#pragma once

#include <optional>

#include "engine/core/Colour.h"
#include "engine/render/materials/Material.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

class Painter;

// Base of everything that a canvas draws in an object's rectangle. Figures, radar charts and ribbons override Paint. Nothing is cached
// between frames, so colour, position, rotation and scale can be changed at any time.
class Graphic : public RectComponent {
public:
    Colour GetColour() const { return colour_.value_or(defaultColour_); }
    void SetColour(Colour colour) { colour_ = colour; }
    float Alpha() const { return GetColour().a; }
    void SetAlpha(float alpha) { SetColour(GetColour().WithAlpha(alpha)); }

    // Whether the graphic receives pointer input. Switch this off for decoration on top of a button.
    bool hits = true;
    // Whether the pointer hits the graphic at this point, which is inside the rectangle and in the graphic's own space.
    virtual bool IsSolidAt(Vec2 point) const { return true; }

    // The material to draw with. Null means the interface's default shader. Each material costs an additional draw call. In its shader,
    // vPoint is the point in the object's space, and vValues is the rectangle there: left, bottom, right, top.
    AssetRef<Material> material;
    Values values;  // shader values for this graphic alone, instead of those of the material

    // Draws the graphic by adding quads to the painter. Called for each frame that is drawn. It must not change the tree of objects.
    virtual void Paint(Painter& painter) = 0;

    // A subclass that overrides one of these functions must call that of this class too.
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<Graphic>& f);

protected:
    // The graphic's own colour. Empty until one is set: a label then uses the colour of its style.
    std::optional<Colour> colour_;
    Colour defaultColour_;

private:
    friend class DrawOrder;

    size_t placeInOrder_ = 0;
};

// Draws an outline around the pictures and labels of its object. "distance" is its width in x and y, in canvas units. Labels use the larger
// of the two on all sides.
class Outline final : public RectComponent {
public:
    Colour colour = Colour::black;
    Vec2 distance{2};

    void OnEnabled() override { Enter(&Rect::Beside::outline); }
    void OnDisabled() override { Leave(&Rect::Beside::outline); }
    static void Describe(Fields<Outline>& f);
};

}  // namespace tallivar
