#pragma once

#include <vector>

#include "engine/animation/figures/TrackedPuppet.h"
#include "engine/ui/drawing/Graphic.h"

namespace tallivar {

// A figure among the elements of the interface, as large as it is drawn: 100 units a metre, its feet on the rectangle's pivot.
// It plays on its own tracks and starts with its field "animation". It follows its object's rotation and scale, so a half turn mirrors it.
class FigureImage : public Graphic, public TrackedPuppet {
public:
    FigureImage() { hits = false; }

    bool unscaled = false;  // Goes on at any time scale.

    // Listeners may change the finished quads.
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
