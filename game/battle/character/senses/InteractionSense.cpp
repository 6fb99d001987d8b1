/*
 * Lets an idle character interact with one object at a time in front of it. The detection moves
 * its search volume ahead of the body, and the handle picks the nearest willing object from the
 * signals and keeps it in current_. Entering, updating and leaving are derived by comparing the
 * new candidate with current_, so an object is left before the next one is entered.
 */
#include "game/battle/character/senses/InteractionSense.h"

#include <algorithm>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/common/SimplePool.h"
#include "game/world/interaction/reactions/BeInteractiveBase.h"

namespace tallivar {

void Detection3DToInteractive::Describe(Fields<Detection3DToInteractive>& f) {
    f("needInteractive", &Detection3DToInteractive::needInteractive);
    f("autoFitter", &Detection3DToInteractive::autoFitter);
    f("height", &Detection3DToInteractive::height);
    f("radius", &Detection3DToInteractive::radius);
}
REGISTER(Detection3DToInteractive);

void Detection3DToInteractive::Init() {
    const CharacterTotalController* total = Character();
    if (!autoFitter || !total) return;
    radius = total->Radius();
    height = total->Height();
    if (RangeSensor* sensor = GetSensor()) {
        // With a radius of 0.22 the reach is 0.47. CheckToRay moves the centre 0.25 ahead, so the
        // volume extends from the back of the body, at -0.22, to 0.72, which is outDis beyond its
        // front.
        const float reach = radius + outDis / 2;
        sensor->shape.size = {2 * reach, height, 2 * reach};
        sensor->shape.radius = reach;
        sensor->shape.height = height;
    }
}

bool Detection3DToInteractive::CheckToRay(GravityMotor* motor) {
    const StateMachine* animator = Character() ? Character()->Animator() : nullptr;
    if (!needInteractive || !motor || !animator || animator->Current().tag != BaseParameters::IdleID) return false;
    const Vec3 ahead = Normalised(motor->TransToWorldDir(motor->CurrentDir() * Vec3(1, 0, 1)));
    GetObject().SetPosition(motor->GetObject().Position() + ahead * (outDis / 2) + Normalised(motor->MotorUp()) * (height / 2));
    return true;
}

void RayHandle3DToInteractive::Init() { detection_ = controller->GetRayDetection<Detection3DToInteractive>(); }

// Switching needInteractive off makes this false, so the next update ends a running interaction.
bool RayHandle3DToInteractive::CheckRay() {
    return detection_ && detection_->Enable() && detection_->needInteractive && detection_->SensorHit();
}

BeInteractiveBase* RayHandle3DToInteractive::FindCandidate() {
    Scratch<SceneObject*> near;
    const auto distance = [from = detection_->GetObject().Position()](const SceneObject* to) {
        return SquaredLength(to->Position() - from);
    };
    for (const SensorSignal& signal : detection_->SignalList()) {
        // Inserts each object in order of distance, with equal distances in signal order. Squared
        // lengths give the same order without a root.
        if (SceneObject* object = signal.object.Get())
            near->insert(std::ranges::upper_bound(*near, distance(object), {}, distance), object);
    }
    for (const SceneObject* object : near) {
        auto* candidate = object->InChildren<BeInteractiveBase>();
        if (candidate && candidate->CanInteractive(*this)) return candidate;
    }
    return nullptr;
}

void RayHandle3DToInteractive::TriggerDispose(GravityMotor* motor) {
    BeInteractiveBase* candidate = FindCandidate();
    // If the nearest willing object isn't open, the character interacts with nothing, even if an
    // open one is further away.
    if (!candidate || !candidate->openInteractive) return TriggerDisposeFalse(motor);
    if (current_ == candidate) return candidate->UpdateInteractive(*this);
    TriggerDisposeFalse(motor);
    candidate->EnterInteractive(*this);
    // Set after EnterInteractive, so CurrentBeInteractive is still null during that call.
    current_ = candidate;
}

void RayHandle3DToInteractive::TriggerDisposeFalse(GravityMotor*) {
    if (current_) current_->ExitInteractive(*this);
    current_ = nullptr;
}

}  // namespace tallivar
