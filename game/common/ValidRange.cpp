/*
 * Lists the range's two bounds by name for the engine's field descriptions.
 */
#include "game/common/ValidRange.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void ValidRange::Describe(Fields<ValidRange>& f) {
    f("validStart", &ValidRange::validStart);
    f("validEnd", &ValidRange::validEnd);
}

}  // namespace tallivar
