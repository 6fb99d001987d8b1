#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class GroundSign;

// Shows a skill's current range and its maximum range.
class RoundRangeShow : public Component {
public:
    // Whether `maxRangeGO` and `currentRangeGO` are scaled to the maximum and the current range. Otherwise the sign `MaxRangeShow` gets the
    // size of the maximum range, and is filled up to the current one.
    bool useCustom = false;
    Ref<GroundSign> MaxRangeShow;
    Ref<SceneObject> maxRangeGO, currentRangeGO;

    void Show(bool max = true) { SetShown(true); }
    void Hide() { SetShown(false); }
    // Sets the two radii, in metres, and updates the display. A current radius of 0 hides it.
    void UpdateRange(float maxRangeRadius, float currentRangeRadius);

    static void Describe(Fields<RoundRangeShow>& f);

private:
    void SetShown(bool shown);
};

}  // namespace tallivar
