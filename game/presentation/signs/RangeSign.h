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

// A shape on the ground that fills up until an attack hits. Signs are pooled, so store them as a `Loan`.
class RangeSign : public Component, public IAssetCache {
public:
    // Seconds since it was shown. It is counted automatically; code may set it to synchronise the sign with an animation.
    float timer = 0;
    // When the sign is full, and when it disappears. Without a fill time it is full at its end
    std::optional<float> fillTime;
    float lifeTime = 0;

    void SetColor(Colour colour);
    // Local angles in degrees.
    void SetAngle(Vec3 angles);
    // Added if the template has none.
    GroundSign& Sign();

    // Updates the fill from `timer`, unless the duration is 0. Of several overlapping signs, only one shows its edge.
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

// A lane that begins at its object and runs along +x.
class RangeSignLine : public RangeSign {
public:
    void SetLength(float length, float width);
};

// A box. It can be rotated, but its size is fixed.
class RangeSignBox : public RangeSign {
public:
    void SetLength(const Bounds& bound) {}
};

}  // namespace tallivar
