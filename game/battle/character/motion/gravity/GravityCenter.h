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

// Groups of gravity sources that can be switched together.
enum class CenterType { None, Main };
ENUM_NAMES(CenterType, None, Main);

// A source of gravity for all `CustomGravityRigidbody` objects within its radius. It pulls them towards its centre in the x-y plane.
class GravityCenter : public Component {
public:
    // The update order. At -2, sources are updated before the bodies that they pull.
    static constexpr int order = -2;

    static void Describe(Fields<GravityCenter>& f);

    // If true, all sources and bodies update in the physics step, otherwise in each frame.
    static bool& UpdateFixed();

    bool enable = true;
    CenterType type = CenterType::None;
    int depth = 0;  // priority: in the range of several sources, the one with the highest depth applies
    LayerMask m_MagneticLayers;
    bool is3D = true;  // if false, the range is unlimited along the z axis
    float m_Radius = 0, m_Force = 0;
    int gravityDir = 1;
    // If true, the force decreases with the distance from the source. At the distance `forceInterval` a quarter of it is left
    bool openForceLevel = false;
    float forceInterval = 50;

    // Has no effect. Whether the source pulls or pushes depends on `gravityDir`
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

// A box with uniform gravity along its own down axis.
class GravityCenterBox final : public GravityCenter {
public:
    static void Describe(Fields<GravityCenterBox>& f);

    Vec3 size{1};
    Vec3 Size() const;

    Vec3 GetGravity(Vec3 bodyCentre, Vec3 sourcePosition, float& distance) const override;

private:
    PlacedShape Reach() const override;
};

// Switches all gravity sources of a type on and off, or changes their direction.
class GravityCenterController {
public:
    static void RegisterCenter(CenterType type, GravityCenter& center);
    static void CancelCenter(const GravityCenter& center);

    static void ChangeDir(CenterType type);
    static void ChangeDir(std::string_view typeName);
    static void SwitchCenter(CenterType type, bool isOn);
};

}  // namespace tallivar
