#pragma once

#include <optional>
#include <string>

#include "engine/animation/figures/Skeleton.h"
#include "engine/assets/SelfChecking.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Puppet;
class WorldFigure;

// Keeps its object at a point of an animated figure, such as a light in a lantern or an attack volume on a fist. While disabled, it leaves
// the object where it is.
class FigureFollower : public Component, public SelfChecking {
public:
    // The point to follow: a mark in the drawing such as "lantern.light", or the name of a part for its joint.
    const std::string& Point() const { return pointName_; }
    void SetPoint(std::string name);

    Ref<WorldFigure> figure;  // the figure to follow; if null on enabling, the nearest one at or above this object
    bool turns = false;       // also copies the part's rotation

    // Moves this object to where the figure's point is now. Called by the followed figure after each of its updates.
    void Follow(const Puppet& puppet, const SceneObject& model);

    void OnEnabled() override;
    void OnDisabled() override;
    void Check(std::vector<std::string>& faults) const override;
    static void Describe(Fields<FigureFollower>& f);

private:
    std::string pointName_;
    Ref<const Skeleton> soughtIn_;
    std::optional<FigurePoint> point_;
    Ref<WorldFigure> followed_;
};

}  // namespace tallivar
