/*
 * Reads and writes the material's value by name as a Vec4, so one getter and setter serve numbers,
 * vectors and colours alike.
 */
#include "engine/tween/MaterialTweens.h"

#include "engine/render/materials/Material.h"

namespace tallivar {

Tween TweenMaterial(Material& material, ValueName name, const TweenedValue& end, float seconds) {
    const auto get = [name](const Material& target) { return target.Value(name).vector; };
    const auto set = [name](Material& target, Vec4 value) { target.Set(name, value); };
    return TweenTo(material, get, set, end, seconds);
}

}  // namespace tallivar
