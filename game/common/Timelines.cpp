/*
 * Binds timeline tracks by name through nested directors, rewinds a puppet's animation and mirrors
 * curves. Both binding functions hand a callback to BindAll, which starts an empty list of visited
 * directors and lets BindNested walk depth first. The symmetry functions differ only in the flag
 * for Mirror, which builds a new key list and replaces the curve.
 */
#include "game/common/Timelines.h"

#include "engine/animation/figures/TrackedPuppet.h"
#include "engine/core/FunctionRef.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/timeline/Director.h"

namespace tallivar {
namespace {

using TrackBinder = FunctionRef<void(Director&, const std::string& trackName)>;

// Timelines may play each other in a cycle, so each director is visited only once.
void BindNested(Director& director, TrackBinder bind, std::vector<const Director*>& seen) {
    // A director without a timeline ends the walk here, along with whatever is nested below it.
    if (!director.timeline || std::ranges::count(seen, &director) > 0) return;
    // Noted before going down, or two directors that play each other would recurse without end.
    seen.push_back(&director);
    for (const TimelineTrack& track : director.timeline->Tracks()) bind(director, track.name);
    for (Director* nested : director.NestedDirectors()) BindNested(*nested, bind, seen);
    director.Rebuild();
}

void BindAll(Director& director, TrackBinder bind) {
    std::vector<const Director*> seen;
    BindNested(director, bind, seen);
}

void Mirror(Curve& curve, float point, bool keepLeft) {
    // Evaluated while the curve is still whole, so there is a value to mirror around even without
    // a key at the point.
    Curve::Key centre{point, curve.Evaluate(point)};
    const auto atPoint = std::ranges::find_if(curve.Keys(), [point](const Curve::Key& key) { return Approximately(key.time, point); });
    if (atPoint != curve.Keys().end()) {
        centre.weighted = atPoint->weighted;
        // The kept side decides both tangents: with the left kept, an incoming slope of 2 gives an
        // outgoing slope of -2.
        centre.inTangent = keepLeft ? atPoint->inTangent : -atPoint->outTangent;
        centre.outTangent = -centre.inTangent;
    }

    std::vector<Curve::Key> keys{centre};
    for (Curve::Key key : curve.Keys()) {
        if (keepLeft ? key.time >= point : key.time <= point) continue;
        keys.push_back(key);
        // With the point at 1, a key at 0.25 gets a twin at 1.75.
        key.time = 2 * point - key.time;
        key.inTangent = -key.inTangent;
        key.outTangent = -key.outTangent;
        keys.push_back(key);
    }
    curve = Curve(std::move(keys));
}

}  // namespace

void BindTracksByNameRecursive(Director& director, const std::map<std::string, Ref<SceneObject>, std::less<>>& bindings) {
    BindAll(director, [&](Director& owner, const std::string& name) {
        if (const auto found = bindings.find(name); found != bindings.end() && found->second) owner.Bind(name, found->second.Get());
    });
}

void BindTracksByNameRecursive(Director& director, std::string_view trackName, SceneObject* target) {
    BindAll(director, [&](Director& owner, const std::string& name) {
        if (name == trackName) owner.Bind(name, target);
    });
}

void RewindAnimation(TrackedPuppet& figure) {
    TrackEntry* playing = figure.GetTracks().Current(0);
    if (!playing || playing->Time() <= 0) return;
    playing->SetTime(0);
    figure.Update(0);
}

void SymmetryLeft(Curve& curve, float symmetryPoint) { Mirror(curve, symmetryPoint, true); }

void SymmetryRight(Curve& curve, float symmetryPoint) { Mirror(curve, symmetryPoint, false); }

}  // namespace tallivar
