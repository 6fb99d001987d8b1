#pragma once

// Two ways to choose a figure in a template and to play animations on it. Each has its own `SkeletonEntity` for this.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/spare/presentation/clips/SkeletonEntity.h"

namespace tallivar {

// A figure and some of its animations, as a field of the component that plays them.
class SkAnimData {
public:
    // The figure. The first field is only used if the second is null.
    Ref<Component> target, skeletonTarget;
    std::vector<std::string> anims;

    Component* SkeletonTarget() const { return skeletonTarget ? skeletonTarget.Get() : target.Get(); }
    // Returns the name of an animation, or an empty text for an invalid number.
    std::string_view GetAnim(int index) const { return index >= 0 && index < std::ssize(anims) ? std::string_view(anims[index]) : ""; }
    SkeletonEntity* Controller();

    static void Describe(Fields<SkAnimData>& f);

private:
    std::shared_ptr<SkeletonEntity> entity_;
};

// Contains the `SkeletonEntity` that controls the figure on this object, or on `controlTarget` if that is set.
class SkeletonController : public Component {
public:
    Ref<Component> controlTarget;

    SkeletonEntity& Controller();

    static void Describe(Fields<SkeletonController>& f);

private:
    std::unique_ptr<SkeletonEntity> entity_;
};

}  // namespace tallivar
