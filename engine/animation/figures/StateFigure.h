#pragma once

#include "engine/animation/figures/Puppet.h"
#include "engine/animation/figures/WorldFigure.h"

namespace tallivar {

class StateMachine;

// The figure of a character: it shows what the state machine on its object is doing, and looks the way its object faces (Facing.h).
class StateFigure : public WorldFigure, public Puppet {
public:
    // Takes the machine's pose. Like MakeMesh it can be called from outside, also while the component is switched off.
    void Update();
    void MakeMesh() override;
    Puppet& GetPuppet() override { return *this; }

    void ShowFrame() override;
    static void Describe(Fields<StateFigure>& f);

protected:
    void OnBuilt() override;

private:
    Ref<StateMachine> machine_;
};

}  // namespace tallivar
