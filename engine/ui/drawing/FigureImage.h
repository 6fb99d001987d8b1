#pragma once

#include <vector>

#include "engine/animation/figures/TrackedPuppet.h"
#include "engine/ui/drawing/Graphic.h"

namespace tallivar {

// A figure within the interface. Its size is as drawn, at 100 units a metre, and its feet are at the rectangle's pivot. It has its own
// animation tracks and starts with the field "animation". It follows its object's rotation and scale, so turning it by 180 degrees about y
// mirrors it.
class FigureImage : public Graphic, public TrackedPuppet {
public:
    FigureImage() { hits = false; }

    bool unscaled = false;  // Ignores the time scale.

    // Builds the quads to draw. Afterwards, listeners may change them.
    void MakeMesh() override;
    std::span<const Quad> Quads() const { return quads_; }
    Event<std::span<Quad>> onMeshMade;

    void Paint(Painter& painter) override;
    void OnCreated() override { MakeMesh(); }
    void OnFrame() override;
    void OnLate() override { MakeMesh(); }
    static void Describe(Fields<FigureImage>& f);

private:
    std::vector<Quad> quads_;
};

}  // namespace tallivar
