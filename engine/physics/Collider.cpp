#include "engine/physics/Collider.h"

#include "engine/core/fields/Fields.h"
#include "engine/physics/Body.h"
#include "engine/physics/PhysicsWorld.h"

namespace tallivar {

REGISTER(Collider);

void Collider::Describe(Fields<Collider>& f) {
    Shape::DescribeIn(f);
    f("volume", &Collider::IsVolume, &Collider::SetVolume);
}

Collider::Collider(const Shape& shape, bool isVolume) : shape_(shape), isVolume_(isVolume) {}

Collider::~Collider() = default;

void Collider::SetShape(const Shape& shape) {
    shape_ = shape;
    Changed();
}

void Collider::SetSize(Vec3 size) {
    if (std::exchange(shape_.size, size) != size) Changed();
}

void Collider::SetRadius(float radius) {
    if (std::exchange(shape_.radius, radius) != radius) Changed();
}

void Collider::SetHeight(float height) {
    if (std::exchange(shape_.height, height) != height) Changed();
}

void Collider::SetVolume(bool isVolume) {
    if (isVolume == isVolume_) return;
    if (IsActiveAndEnabled()) LeaveSimulation();
    isVolume_ = isVolume;
    Changed();
}

PlacedShape Collider::Placed() const {
    const SceneObject& object = GetObject();
    return shape_.Placed(object.Position(), object.Rotation(), object.Scale());
}

Body* Collider::GetBody() const { return IsActiveAndEnabled() ? body_.Get() : GetObject().InParents<Body>(Inactive::Too); }

void Collider::OnEnabled() {
    ++timesOn_;
    FindBody();
    The<PhysicsWorld>().Add(*this);
    LeaveSimulation();
}

void Collider::OnDisabled() {
    LeaveSimulation();
    The<PhysicsWorld>().Remove(*this);
    if (body_) std::erase(body_->colliders_, this);
    body_ = nullptr;
}

void Collider::OnAncestryChanged() {
    if (IsActiveAndEnabled()) FindBody();
}

void Collider::Changed() {
    if (!IsActiveAndEnabled()) return;
    The<PhysicsWorld>().Renew(*this);
    LeaveSimulation();
}

void Collider::FindBody() {
    Body* body = nullptr;
    for (const SceneObject* object = &GetObject(); object && !body; object = object->Parent()) {
        Body* const found = object->Get<Body>();
        if (found && found->IsActiveAndEnabled()) body = found;
    }
    if (body_ == body) return;
    LeaveSimulation();
    if (body_) std::erase(body_->colliders_, this);
    body_ = body;
    if (body) body->colliders_.push_back(this);
    LeaveSimulation();
}

void Collider::LeaveSimulation() {
    if (isVolume_) return;
    fixed_.reset();
    if (body_) {
        body_->DropSolid();
    } else if (!std::exchange(waitsForSimulation_, true)) {
        The<PhysicsWorld>().AskToFix(*this);
    }
}

}  // namespace tallivar
