// Warnings on the ground, and the hero's own aiming signs. Each controls the `GroundSign` at or below its object.
#pragma once

#include <optional>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/assets/IAssetCache.h"

namespace tallivar {

template <class T>
class Fields;
class GroundSign;

// A warning on the ground: a shape that fills up until an attack hits. Signs are pooled, so store them as a `Loan`.
class RangeSign : public Component, public IAssetCache {
public:
    // The seconds for which the sign has been visible. This is counted automatically, but code may set it to synchronise the sign with an
    // animation.
    float timer = 0;
    // The seconds after which the sign is full, and those after which it disappears. Without a fill time, it is full when it disappears
    std::optional<float> fillTime;
    float lifeTime = 0;

    void SetColor(Colour colour);
    // Rotates the sign. The angles are local and in degrees.
    void SetAngle(Vec3 angles);
    // Returns the component that draws the sign. If the template has none, one is added.
    GroundSign& Sign();

    // Updates how full the sign is from `timer`, unless it has no duration. Where several signs overlap, only one shows its edge.
    void OnLate() override;

protected:
    // Resets the sign to empty, at the beginning of its time.
    void Restart(float life);

private:
    friend class AttackSignRangeShowManager;

    void ShowRim();

    Ref<GroundSign> sign_;
    std::vector<Ref<GroundSign>> rim_;
};

class RangeSignCircle : public RangeSign {
public:
    void SetRadius(float radius);
};

// A warning on the ground in the shape of a lane, which begins at its object and runs along +x.
class RangeSignLine : public RangeSign {
public:
    void SetLength(float length, float width);
};

// A warning on the ground in the shape of a box. It can be rotated, but its size is fixed.
class RangeSignBox : public RangeSign {
public:
    void SetLength(const Bounds& bound) {}
};

}  // namespace tallivar
