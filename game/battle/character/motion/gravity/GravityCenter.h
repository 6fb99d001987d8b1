#pragma once

#include <string_view>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Collider;
struct PlacedShape;

// The group that a gravity source is switched with.
enum class CenterType { None, Main };
ENUM_NAMES(CenterType, None, Main);

// A source of gravity for the `CustomGravityRigidbody`s within its radius. It pulls towards itself, in the plane of x and y.
class GravityCenter : public Component {
public:
    // Before the bodies.
    static constexpr int order = -2;

    static void Describe(Fields<GravityCenter>& f);

    // Whether all sources and bodies update in the physics step, or else in each frame.
    static bool& UpdateFixed();

    bool enable = true;
    CenterType type = CenterType::None;
    int depth = 0;  // a deeper source overrides a shallower one
    LayerMask m_MagneticLayers;
    bool is3D = true;  // off, it reaches any distance along z
    float m_Radius = 0, m_Force = 0;
    int gravityDir = 1;
    // With this it weakens over distances of that unit
    bool openForceLevel = false;
    float forceInterval = 50;

    // Only stored: the direction is that of `gravityDir`
    bool isRepulsion = false;
    void ChangeDir() { isRepulsion = !isRepulsion; }

    virtual Vec3 GetGravity(Vec3 bodyCentre, Vec3 sourcePosition, float& distance) const;

    void OnCreated() override;
    void OnDestroyed() override;
    void OnStep() override;
    void OnFrame() override;

protected:
    static constexpr float planarDepth = 1e4f;
    virtual PlacedShape Reach() const;

private:
    void OfferForces();

    std::vector<Collider*> found_;
};

// A box within which gravity is the same everywhere, along the box's own down axis.
class GravityCenterBox final : public GravityCenter {
public:
    static void Describe(Fields<GravityCenterBox>& f);

    Vec3 size{1};
    Vec3 Size() const;

    Vec3 GetGravity(Vec3 bodyCentre, Vec3 sourcePosition, float& distance) const override;

private:
    PlacedShape Reach() const override;
};

// Switches all sources of one type.
class GravityCenterController {
public:
    static void RegisterCenter(CenterType type, GravityCenter& center);
    static void CancelCenter(const GravityCenter& center);

    static void ChangeDir(CenterType type);
    static void ChangeDir(std::string_view typeName);
    static void SwitchCenter(CenterType type, bool isOn);
};

}  // namespace tallivar
