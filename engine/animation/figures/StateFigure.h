#pragma once

#include "engine/animation/figures/Puppet.h"
#include "engine/animation/figures/WorldFigure.h"

namespace tallivar {

class StateMachine;

// The figure of a character. It shows the animations of the state machine on its object, and faces in its object's direction (Facing.h).
class StateFigure : public WorldFigure, public Puppet {
public:
    // Updates the figure's pose from the state machine. Other code may call this and MakeMesh, even while the component is disabled.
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
