/*
 * Poses a character's figure from the state machine on the same object. Each shown frame first
 * runs Update, in which the machine writes the pose before Stand and MoveFollowers use it. The
 * machine is looked up when the figure is built, and again in Update while there is none.
 */
#include "engine/animation/figures/StateFigure.h"

#include "engine/animation/figures/Facing.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void StateFigure::Update() {
    Prepare();
    if (!IsReady()) return;
    if (!machine_) OnBuilt();  // the machine may have been added after the figure
    if (StateMachine* machine = machine_.Get()) machine->ShowOn(ChangePose());
    Stand();
    MoveFollowers();
}

void StateFigure::MakeMesh() {
    // Has to come before the base class builds the mesh, which would otherwise show the previous
    // facing.
    MirrorParts(FacingSign(GetObject().LocalRotation()));
    WorldFigure::MakeMesh();
}

void StateFigure::OnBuilt() {
    machine_ = Get<StateMachine>();
    if (machine_) machine_->UseSkeleton(BuiltAsset());
}

void StateFigure::ShowFrame() {
    Update();
    WorldFigure::ShowFrame();
}

void StateFigure::Describe(Fields<StateFigure>& f) {
    f.Base<WorldFigure>();
    f.Base<Puppet>();
}
REGISTER(StateFigure);

}  // namespace tallivar
