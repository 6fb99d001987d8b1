#pragma once

#include <vector>

#include "engine/render/Sprite.h"
#include "engine/render/Visual.h"

namespace tallivar {

// A strip of paper through some points in the world that always faces the audience.
class Band : public Visual {
public:
    static void Describe(Fields<Band>& f);

    AssetRef<Sprite> picture;  // stretched along it, its left end at the first point; none for a plain one
    bool glows = false;        // adds light instead of covering

    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;

protected:
    struct Joint {
        Vec3 position;
        float width;  // metres
        Colour colour;
    };

    // What a kind of band says of itself. A closed one names its first point again at the end.
    virtual void AddJoints(std::vector<Joint>& joints) const = 0;
    Bounds BoundsAround(Bounds points, float width) const;

private:
    struct Scratch;

    static void PullInFront(std::vector<Joint>& joints, const Viewpoint& view);
};

}  // namespace tallivar
