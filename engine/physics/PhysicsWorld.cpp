#include "engine/physics/PhysicsWorld.h"

#include "engine/core/time/Frame.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/SimulationSwitch.h"

namespace tallivar {
namespace {

LayerMeetings ReadMeetings() {
    LayerMeetings meetings;
    for (int layer = 0; layer < layerCount; ++layer) meetings[layer] = PhysicsSettings::Get().WhomMeets(layer);
    return meetings;
}

}  // namespace

FILL_PLACE(Simulate, [] {
    if (!The<SimulationSwitch>().isOn) return;
    if (auto* world = TheIfAny<PhysicsWorld>()) world->Simulate();
});
FILL_PLACE(Contacts, [] {
    if (auto* world = TheIfAny<PhysicsWorld>()) world->TellTouches();
});

PhysicsWorld::PhysicsWorld() : gravity_(PhysicsSettings::Get().gravity), meetings_(ReadMeetings()), simulation_(meetings_) {}

void PhysicsWorld::Add(Collider& collider) {
    lists_.Add(collider);
    moved_.Follow(collider.GetObject());
}

void PhysicsWorld::Remove(Collider& collider) {
    lists_.Remove(collider);
    bool othersStay = false;
    ForEachCollider(collider.GetObject(), [&](Collider&) { othersStay = true; });
    if (!othersStay) moved_.Forget(collider.GetObject());
}

void PhysicsWorld::CatchUp() {
    moved_.Drain([this](SceneObject& object) {
        ForEachCollider(object, [this](Collider& collider) {
            lists_.Renew(collider);
            if (collider.body_) {
                collider.body_->NoticeMove(collider);
            } else {
                collider.LeaveSimulation();
            }
        });
    });
}

void PhysicsWorld::Fix(Collider& collider) {
    collider.waitsForSimulation_ = false;
    if (!collider.IsActiveAndEnabled() || collider.isVolume_ || collider.body_) return;
    collider.fixed_ = std::make_unique<Solid>(simulation_);
    collider.fixed_->Add({collider.Id(), collider.placed_, collider.layer_});
    collider.fixed_->Enter(Solid::Kind::Fixed, {}, {});
}

void PhysicsWorld::Simulate() {
    CatchUp();
    for (const Ref<Collider>& collider : toFix_) {
        if (collider) Fix(*collider);
    }
    toFix_.clear();
    for (Body* body : bodies_) body->BeforeStep(gravity_);
    simulation_.Step(Time::step);
    for (Body* body : bodies_) body->AfterStep();
}

void PhysicsWorld::TellTouches() {
    CatchUp();
    lists_.MeasureAgain();
    touches_.Find(lists_, meetings_);
    touches_.Tell();
}

}  // namespace tallivar
