#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class GroundSign;

// Shows how far a skill reaches now, and how far it will at most.
class RoundRangeShow : public Component {
public:
    // Two objects that are scaled to the two radii, instead of one sign that fills.
    bool useCustom = false;
    Ref<GroundSign> MaxRangeShow;
    Ref<SceneObject> maxRangeGO, currentRangeGO;

    void Show(bool max = true) { SetShown(true); }
    void Hide() { SetShown(false); }
    // A current radius of 0 hides it.
    void UpdateRange(float maxRangeRadius, float currentRangeRadius);

    static void Describe(Fields<RoundRangeShow>& f);

private:
    void SetShown(bool shown);
};

}  // namespace tallivar
