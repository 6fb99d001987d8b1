// Effects that keep the `Line` beside them between two objects.
#pragma once

#include <vector>

#include "game/presentation/effects/FXBase.h"

namespace tallivar {

class Line;

// A straight line that lasts for a time. Its arguments are its start, its end and, optionally, its lifetime in seconds:
//
//     bolt->Release({}, Vec3(1), {}, {Ref(from), Ref(to), 0.15f});
//
// It takes no pose and raises no `onReleaseEnter`. An end whose object is gone or inactive stays where it last was.
class LineRenderFXBase : public FXBase {
public:
    // Metres above both objects.
    float yOffset = 0;
    // For plays that aren't given one.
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

// Lightning: the line is jagged anew in every frame, by displacing its midpoints.
class LineFractalFX : public LineRenderFXBase {
public:
    static constexpr int mostHalvings = 8;

    // The first displacement, in metres. It is halved until it is less than `detail`
    float displacement = 15, detail = 1;

    static void Describe(Fields<LineFractalFX>& f);

private:
    void WritePoints(std::vector<Vec3>& points) const override;
    void CollectLinPos(std::vector<Vec3>& points, Vec3 from, Vec3 to, float displace, int halvingsLeft) const;
};

}  // namespace tallivar
