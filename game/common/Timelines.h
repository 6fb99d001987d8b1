#pragma once

// Helpers for timelines, animations and curves:
//   timelines    BindTracksByNameRecursive
//   animations   RewindAnimation
//   curves       SymmetryLeft, SymmetryRight

#include <map>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

class Curve;
class Director;
class SceneObject;
class TrackedPuppet;

// Binds the tracks with these names, including those in timelines that are played by control clips, and rebuilds each director. The first
// function ignores null targets. The second one unbinds the track if the target is null.
void BindTracksByNameRecursive(Director& director, const std::map<std::string, Ref<SceneObject>, std::less<>>& bindings);
void BindTracksByNameRecursive(Director& director, std::string_view trackName, SceneObject* target);

// Restarts the animation on track 0 and shows its first pose at once.
void RewindAnimation(TrackedPuppet& figure);

// Mirror the curve at a point. `SymmetryLeft` keeps the part before the point and replaces the part after it, `SymmetryRight` the reverse.
void SymmetryLeft(Curve& curve, float symmetryPoint);
void SymmetryRight(Curve& curve, float symmetryPoint);

}  // namespace tallivar
