#pragma once

#include "engine/animation/figures/TrackedPuppet.h"
#include "engine/animation/figures/WorldFigure.h"

namespace tallivar {

// A figure in the world with its own animation tracks, on scaled time, for effects and signs.
class Figure : public WorldFigure, public TrackedPuppet {
public:
    void Update(float seconds) override;
    void MakeMesh() override { WorldFigure::MakeMesh(); }
    Puppet& GetPuppet() override { return *this; }

    void OnFrame() override;
    static void Describe(Fields<Figure>& f);
};

}  // namespace tallivar
