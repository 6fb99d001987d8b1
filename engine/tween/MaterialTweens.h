#pragma once

#include "engine/render/materials/Values.h"
#include "engine/tween/Tween.h"

namespace tallivar {

class Material;

// Tweens a number, vector or colour of a material. To change a single object, pass its own material instead of the shared one.
Tween TweenMaterial(Material& material, ValueName name, const TweenedValue& end, float seconds);

}  // namespace tallivar
