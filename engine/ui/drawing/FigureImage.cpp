/*
 * Advances an animated figure in OnFrame, rebuilds its quads in OnLate and hands them to the
 * painter in Paint.
 */
#include "engine/ui/drawing/FigureImage.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Painter.h"

namespace tallivar {

void FigureImage::MakeMesh() {
    Prepare();
    WriteQuads(quads_, drawingUnitsPerMetre);
    // Listeners write straight into quads_, and their changes last until the next MakeMesh.
    onMeshMade.Raise(quads_);
}

void FigureImage::Paint(Painter& painter) { painter.Add(quads_); }

void FigureImage::OnFrame() { Update(unscaled ? Time::UnscaledDelta() : Time::Delta()); }

void FigureImage::Describe(Fields<FigureImage>& f) {
    f.Base<Graphic>();
    f.Base<TrackedPuppet>();
    f("unscaled", &FigureImage::unscaled);
}
REGISTER(FigureImage);

}  // namespace tallivar
