#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class GroundSign;

// Shows a skill's current range and its maximum range.
class RoundRangeShow : public Component {
public:
    // Scales two objects to the two radii, instead of using a single sign that fills.
    bool useCustom = false;
    Ref<GroundSign> MaxRangeShow;
    Ref<SceneObject> maxRangeGO, currentRangeGO;

    void Show(bool max = true) { SetShown(true); }
    void Hide() { SetShown(false); }
    // A current radius of 0 hides the display.
    void UpdateRange(float maxRangeRadius, float currentRangeRadius);

    static void Describe(Fields<RoundRangeShow>& f);

private:
    void SetShown(bool shown);
};

}  // namespace tallivar
