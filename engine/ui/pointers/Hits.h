// What lies under a point of the screen.
#pragma once

#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

class Graphic;
class SceneObject;

struct Hit {
    Ref<SceneObject> object;
    Ref<Graphic> graphic;  // none for what another source has found
};

// For a component that lets some points through the graphics on its object and below. It is asked anew at every test.
class HitFilter {
public:
    virtual bool CatchesAt(Vec2 screenPoint) const = 0;

protected:
    ~HitFilter() = default;
};

// Finds things to point at behind the interface, such as objects with colliders. It is an Object, and counts until that is gone.
class HitSource {
public:
    // Appends them, nearest first.
    virtual void AddHitsAt(Vec2 screenPoint, std::vector<Hit>& hits) = 0;

protected:
    ~HitSource() = default;
};
void AddHitSource(HitSource& source);
void RemoveHitSource(HitSource& source);

// The graphics that are active, enabled and "hits", and whose rectangle holds the point, unless a clip, a group that doesn't block, their
// threshold or a filter lets it through; nearest first, then those of the other sources. The list holds until the next call.
// Like all below, it sees what was shown, moved or reordered earlier in the same call.
std::span<const Hit> HitsAt(Vec2 screenPoint);
// The first of them, without looking for the others.
Hit TopHitAt(Vec2 screenPoint);

// One count over all canvases; greater is on top. -1 for what isn't shown, or lies on a canvas that takes no pointers.
int Depth(const Graphic& graphic);

}  // namespace tallivar
