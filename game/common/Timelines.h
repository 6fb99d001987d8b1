#pragma once

// Things that play over time:
//   cutscenes   BindTracksByNameRecursive
//   figures     RewindAnimation
//   curves      SymmetryLeft, SymmetryRight

#include <map>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

class Curve;
class Director;
class SceneObject;
class TrackedPuppet;

// Binds the tracks of these names, also in the timelines that control clips play, and rebuilds each director. The first form passes over
// what is none; the second unbinds with null.
void BindTracksByNameRecursive(Director& director, const std::map<std::string, Ref<SceneObject>, std::less<>>& bindings);
void BindTracksByNameRecursive(Director& director, std::string_view trackName, SceneObject* target);

// What track 0 plays starts over, and shows its first pose at once.
void RewindAnimation(TrackedPuppet& figure);

// Keeps the keys before the point, or those after it, and mirrors them onto the other side.
void SymmetryLeft(Curve& curve, float symmetryPoint);
void SymmetryRight(Curve& curve, float symmetryPoint);

}  // namespace tallivar
