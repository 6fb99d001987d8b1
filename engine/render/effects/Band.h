#pragma once

#include <vector>

#include "engine/render/Sprite.h"
#include "engine/render/Visual.h"

namespace tallivar {

// A strip along points in the world that always faces the camera.
class Band : public Visual {
public:
    static void Describe(Fields<Band>& f);

    AssetRef<Sprite> picture;  // stretched along the band, its left end at the first point; null for a plain band
    bool glows = false;        // adds light instead of covering

    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;

protected:
    struct Joint {
        Vec3 position;
        float width;  // metres
        Colour colour;
    };

    // Adds the points along which the band is drawn. A closed band repeats its first point at the end.
    virtual void AddJoints(std::vector<Joint>& joints) const = 0;
    Bounds BoundsAround(Bounds points, float width) const;

private:
    struct Scratch;

    static void PullInFront(std::vector<Joint>& joints, const Viewpoint& view);
};

}  // namespace tallivar
