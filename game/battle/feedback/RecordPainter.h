#pragma once

#include <functional>
#include <optional>

#include "engine/render/Viewpoint.h"
#include "engine/ui/drawing/Graphic.h"

namespace tallivar {

// Draws all numbers or all health bars with a single UI element. If each of them had its own element, the UI would have to rebuild its list
// of elements whenever one appeared or disappeared.
class RecordPainter final : public Graphic {
public:
    // Converts world points to the painter's coordinates, as seen by the main camera.
    class Projection {
    public:
        struct Place {
            Vec2 point;
            float nearness;  // pixels per metre at the world point; greater if it is closer to the camera
        };

        Projection(const Viewpoint& view, const Painter& painter);
        // Returns where a world point appears, in the painter's coordinates. Empty if it is behind the camera, or outside the screen by
        // more than `margin`, in the same units.
        std::optional<Place> PlaceOf(Vec3 worldPoint, float margin) const;
        // Returns a factor for the alpha of elements at this point in the painter's coordinates, so that they don't hide the hero. It is 0
        // above the hero and the dodge charges, and grows to 1 around them.
        float AlphaBesideHero(Vec2 point) const;

    private:
        Viewpoint view_;
        Vec2 origin_, pixelsPerUnit_;
        std::optional<Area> hero_;
    };

    using Work = std::function<void(Painter&, const Projection&)>;

    explicit RecordPainter(Work work) : work_(std::move(work)) { hits = false; }

    // Draws all numbers or health bars. Does nothing without a camera.
    void Paint(Painter& painter) override;

private:
    Work work_;
};

}  // namespace tallivar
