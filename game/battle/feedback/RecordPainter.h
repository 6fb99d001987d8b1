#pragma once

#include <functional>
#include <optional>

#include "engine/render/Viewpoint.h"
#include "engine/ui/drawing/Graphic.h"

namespace tallivar {

// Paints a display's list of records in one go. As objects they would have the interface listed anew whenever one came or went.
class RecordPainter final : public Graphic {
public:
    // Finds where the main camera shows points of the world, in the painter's own space.
    class Projection {
    public:
        struct Place {
            Vec2 point;
            float nearness;  // the pixels of a metre there
        };

        Projection(const Viewpoint& view, const Painter& painter);
        // None for a point that is behind the camera, or more than `margin` units off the screen.
        std::optional<Place> PlaceOf(Vec3 worldPoint, float margin) const;
        // A factor on the alpha of what must not hide the hero: 0 over the hero and its pips, 1 a little way off.
        float AlphaBesideHero(Vec2 point) const;

    private:
        Viewpoint view_;
        Vec2 origin_, pixelsPerUnit_;
        std::optional<Area> hero_;
    };

    using Work = std::function<void(Painter&, const Projection&)>;

    explicit RecordPainter(Work work) : work_(std::move(work)) { hits = false; }

    // Without a camera it paints nothing.
    void Paint(Painter& painter) override;

private:
    Work work_;
};

}  // namespace tallivar
