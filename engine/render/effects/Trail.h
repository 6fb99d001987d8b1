#pragma once

#include <vector>

#include "engine/core/curves/Curve.h"
#include "engine/core/curves/Gradient.h"
#include "engine/render/effects/Band.h"

namespace tallivar {

// A trail behind a moving object. It is cleared when disabled, so that a pooled projectile doesn't draw a line across the room.
class Trail : public Band {
public:
    static constexpr int order = 900;  // runs after the late hooks that may move the object

    static void Describe(Fields<Trail>& f);

    float life = 0.25f;  // how long each point of the trail lasts, in seconds of scaled time
    bool emitting = true;
    float spacing = 0.3f;  // metres between the stored points

    // The width along the trail, from the object at 0 to the trail's end at 1. It is multiplied by widthFactor.
    Curve width = Curve::Linear(0, 1, 1, 0);
    float widthFactor = 0.2f;  // the width in metres where the curve "width" is 1
    Gradient gradient;

    using Band::Clear;
    void Clear() { marks_.clear(); }
    int PointCount() const { return static_cast<int>(marks_.size()); }

    Bounds WorldBounds() const override;
    void OnLate() override;
    void OnDisabled() override;

protected:
    void AddJoints(std::vector<Joint>& joints) const override;

private:
    struct Mark {
        Vec3 position;
        float age = 0;
    };

    void Age(float seconds);
    void Extend(Vec3 position);

    std::vector<Mark> marks_;  // oldest first
};

}  // namespace tallivar
