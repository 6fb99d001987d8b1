// Effects that connect two objects with the `Line` on their own object.
#pragma once

#include <vector>

#include "game/presentation/effects/FXBase.h"

namespace tallivar {

class Line;

// A straight line between two objects for a limited time. Its arguments are its start, its end and optionally its duration in seconds:
//
//     bolt->Release({}, Vec3(1), {}, {Ref(from), Ref(to), 0.15f});
//
// The position, scale and rotation of `Release` are ignored, and `onReleaseEnter` isn't raised. If an end's object is destroyed or
// inactive, that end of the line stays at its last position.
class LineRenderFXBase : public FXBase {
public:
    // How far above the two objects the line's ends are, in metres.
    float yOffset = 0;
    // The duration in seconds, unless `Release` was called with one.
    float lifeTime = 1;

    Vec3 StartPos() const { return start_.position; }
    Vec3 EndPos() const { return target_.position; }

    bool EndsByItself() const override { return true; }
    void ControlColor(Colour colour) override;

    void OnCreated() override;
    void OnFrame() override;
    void Check(std::vector<std::string>& faults) const override;
    static void Describe(Fields<LineRenderFXBase>& f);

protected:
    virtual void WritePoints(std::vector<Vec3>& points) const { points = {StartPos(), EndPos()}; }

private:
    struct End {
        Ref<SceneObject> object;
        Vec3 position;
    };

    void OnRelease(const Request& request) override;
    void OnReleaseOver() override;
    void Attach(End& end, const FXArgument& argument, int number);
    void Redraw();

    Ref<Line> line_;
    Colour initStartColour_, initEndColour_;
    End start_, target_;
    float lifeTime_ = 1, time_ = 0;
};

// Lightning: a jagged line that is generated anew in every frame by displacing midpoints.
class LineFractalFX : public LineRenderFXBase {
public:
    static constexpr int mostHalvings = 8;

    // How far the line's middle is displaced at random, in metres. The middle of each half is then displaced by half as much, and so on,
    // until this is less than `detail`
    float displacement = 15, detail = 1;

    static void Describe(Fields<LineFractalFX>& f);

private:
    void WritePoints(std::vector<Vec3>& points) const override;
    void CollectLinPos(std::vector<Vec3>& points, Vec3 from, Vec3 to, float displace, int halvingsLeft) const;
};

}  // namespace tallivar
