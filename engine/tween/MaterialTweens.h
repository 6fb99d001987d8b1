#pragma once

#include "engine/render/materials/Values.h"
#include "engine/tween/Tween.h"

namespace tallivar {

class Material;

// A number, vector or colour of a material. For one visual alone, pass its own material and not the shared one.
Tween TweenMaterial(Material& material, ValueName name, const TweenedValue& end, float seconds);

}  // namespace tallivar
