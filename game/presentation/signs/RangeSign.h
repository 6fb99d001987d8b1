// Warnings on the ground, and the hero's own signs of aim. Each drives the `GroundSign` at or below it.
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

// A shape on the ground that fills up until a blow lands. Signs are pooled, so keep one as a `Loan`.
class RangeSign : public Component, public IAssetCache {
public:
    // Seconds since it was shown. The display counts them; a caller may write it to keep it in step with its own animation.
    float timer = 0;
    // When it is full, and when it goes. Without a fill time it is full at its end
    std::optional<float> fillTime;
    float lifeTime = 0;

    void SetColor(Colour colour);
    // Local angles, in degrees.
    void SetAngle(Vec3 angles);
    // Added if the template has none.
    GroundSign& Sign();

    // Shows the fill of `timer`, unless there is no time to fill in. Of a heap of signs only one shows a rim.
    void OnLate() override;

protected:
    // Empty, and at the start of its time.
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

// A lane that starts at its object and runs along +x.
class RangeSignLine : public RangeSign {
public:
    void SetLength(float length, float width);
};

// A box can only be turned: nothing sizes one.
class RangeSignBox : public RangeSign {
public:
    void SetLength(const Bounds& bound) {}
};

}  // namespace tallivar
