/*
 * Describes the fields of a part of a figure, with those of MeshVisual first.
 */
#include "engine/animation/figures/FigurePart.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void FigurePart::Describe(Fields<FigurePart>& f) {
    f.Base<MeshVisual>();
    f("from", &FigurePart::from);
}
REGISTER(FigurePart);

}  // namespace tallivar
