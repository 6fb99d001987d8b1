#pragma once

#include <optional>
#include <string>

#include "engine/animation/figures/Skeleton.h"
#include "engine/assets/SelfChecking.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Puppet;
class WorldFigure;

// Keeps its object on a place of a figure, after each pose: the light in a lantern, the volume on a fist.
// Switched off, it leaves the object where it is.
class FigureFollower : public Component, public SelfChecking {
public:
    // A named point, "lantern.light", or a part's name for its joint.
    const std::string& Point() const { return pointName_; }
    void SetPoint(std::string name);

    Ref<WorldFigure> figure;  // The nearest one above, unless told before it is enabled.
    bool turns = false;       // Also takes over the part's turn.

    // The figure calls this.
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
