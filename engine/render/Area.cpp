/*
 * Hands a rectangle's two corners to the field system by name.
 */
#include "engine/render/Area.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void Area::Describe(Fields<Area>& f) {
    f("min", &Area::min);
    f("max", &Area::max);
}

}  // namespace tallivar
