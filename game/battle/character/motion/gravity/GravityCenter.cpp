#include "game/battle/character/motion/gravity/GravityCenter.h"

#include <algorithm>
#include <cmath>

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/battle/character/motion/gravity/CustomGravityRigidbody.h"

namespace tallivar {
namespace {

struct GravitySources {
    struct Entry {
        CenterType type;
        Ref<GravityCenter> center;
    };
    std::vector<Entry> entries;
    bool updateFixed = true;
};

template <class Change>
void ForEachSource(CenterType type, Change change) {
    for (const GravitySources::Entry& entry : The<GravitySources>().entries) {
        if (entry.type == type && entry.center) change(*entry.center);
    }
}

}  // namespace

void GravityCenter::Describe(Fields<GravityCenter>& f) {
    f("enable", &GravityCenter::enable);
    f("type", &GravityCenter::type);
    f("depth", &GravityCenter::depth);
    f("m_MagneticLayers", &GravityCenter::m_MagneticLayers);
    f("is3D", &GravityCenter::is3D);
    f("m_Radius", &GravityCenter::m_Radius);
    f("m_Force", &GravityCenter::m_Force);
    f("gravityDir", &GravityCenter::gravityDir);
    f("openForceLevel", &GravityCenter::openForceLevel);
    f("forceInterval", &GravityCenter::forceInterval);
    f("isRepulsion", &GravityCenter::isRepulsion);
}
REGISTER(GravityCenter);

bool& GravityCenter::UpdateFixed() { return The<GravitySources>().updateFixed; }

void GravityCenter::OnCreated() { GravityCenterController::RegisterCenter(type, *this); }
void GravityCenter::OnDestroyed() { GravityCenterController::CancelCenter(*this); }

void GravityCenter::OnStep() {
    if (UpdateFixed()) OfferForces();
}

void GravityCenter::OnFrame() {
    if (!UpdateFixed()) OfferForces();
}

void GravityCenter::OfferForces() {
    if (!enable) return;
    Physics::OverlapAll(Reach(), found_, m_MagneticLayers);
    for (const Collider* collider : found_) {
        auto* body = collider->Get<CustomGravityRigidbody>();
        if (!body) continue;
        float distance = 0;
        const Vec3 force = GetGravity(body->CenterPos() * Vec3(1, 1, is3D ? 1 : 0), GetObject().Position(), distance);
        body->SetGravityForce(force, depth, distance);
    }
}

PlacedShape GravityCenter::Reach() const {
    const Vec3 centre = GetObject().Position(), half(0, 0, planarDepth / 2);
    return is3D ? PlacedShape::Sphere(centre, m_Radius) : PlacedShape::Capsule(centre - half, centre + half, m_Radius);
}

Vec3 GravityCenter::GetGravity(Vec3 bodyCentre, Vec3 sourcePosition, float& distance) const {
    const Vec2 towards = Vec2(sourcePosition - bodyCentre) * static_cast<float>(gravityDir);
    distance = glm::length(towards);
    if (distance > m_Radius) return {};
    const float falloff = openForceLevel && forceInterval > 0 ? distance / forceInterval + 1 : 2;
    return {Normalised(towards) * m_Force / (falloff * falloff), 0};
}

void GravityCenterBox::Describe(Fields<GravityCenterBox>& f) {
    f.Base<GravityCenter>();
    f("size", &GravityCenterBox::size);
}
REGISTER(GravityCenterBox);

Vec3 GravityCenterBox::Size() const { return size * GetObject().Scale(); }

PlacedShape GravityCenterBox::Reach() const {
    const SceneObject& box = GetObject();
    if (is3D) return PlacedShape::Box(box.Position(), Size(), box.Rotation());
    return PlacedShape::Box(box.Position(), {Vec2(Size()), planarDepth}, AngleAxis(box.Angles().z, {0, 0, 1}));
}

Vec3 GravityCenterBox::GetGravity(Vec3 bodyCentre, Vec3 sourcePosition, float& distance) const {
    const Vec3 up = GetObject().Up();
    distance = std::abs(glm::dot(bodyCentre - sourcePosition, up));
    return -up * (static_cast<float>(gravityDir) * m_Force);
}

void GravityCenterController::RegisterCenter(CenterType type, GravityCenter& center) {
    auto& entries = The<GravitySources>().entries;
    const auto isSame = [&](const GravitySources::Entry& entry) { return entry.type == type && entry.center == &center; };
    if (std::ranges::none_of(entries, isSame)) entries.push_back({type, center});
}

void GravityCenterController::CancelCenter(const GravityCenter& center) {
    std::erase_if(The<GravitySources>().entries, [&](const GravitySources::Entry& entry) { return entry.center == &center; });
}

void GravityCenterController::ChangeDir(CenterType type) {
    ForEachSource(type, [](GravityCenter& center) { center.ChangeDir(); });
}

void GravityCenterController::ChangeDir(std::string_view typeName) {
    if (const std::optional<CenterType> type = MemberNamed<CenterType>(typeName)) ChangeDir(*type);
}

void GravityCenterController::SwitchCenter(CenterType type, bool isOn) {
    ForEachSource(type, [isOn](GravityCenter& center) { center.enable = isOn; });
}

}  // namespace tallivar
