// Finds what is under a point of the screen.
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
    Ref<Graphic> graphic;  // null for hits from a HitSource
};

// An interface for components that let the pointer pass through at certain points of their object's graphics, and of those below it. They
// are asked in every search.
class HitFilter {
public:
    virtual bool CatchesAt(Vec2 screenPoint) const = 0;

protected:
    ~HitFilter() = default;
};

// An interface for code that finds objects behind the user interface, such as those with colliders. It is used until it is destroyed.
class HitSource {
public:
    // Appends the objects at this point, nearest first.
    virtual void AddHitsAt(Vec2 screenPoint, std::vector<Hit>& hits) = 0;

protected:
    ~HitSource() = default;
};
void AddHitSource(HitSource& source);
void RemoveHitSource(HitSource& source);

// The graphics that are active, enabled, have "hits" set and contain the point, except where a clip, a group that doesn't block, their
// alpha threshold or a filter lets the pointer through. Sorted nearest first, followed by those of the HitSources. The list is valid until
// the next call. Like the functions below, this already takes into account what was shown, moved or reordered earlier in the same frame.
std::span<const Hit> HitsAt(Vec2 screenPoint);
// Finds only the nearest hit at this point. Faster than HitsAt.
Hit TopHitAt(Vec2 screenPoint);

// A graphic's position in the drawing order over all canvases. Greater values are on top. -1 if the graphic isn't shown, or its canvas
// takes no pointer input.
int Depth(const Graphic& graphic);

}  // namespace tallivar
