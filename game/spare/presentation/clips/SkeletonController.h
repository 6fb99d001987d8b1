#pragma once

// Two ways for a template to refer to a figure and control it with its own SkeletonEntity.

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

// Contains the entity for the figure on this object, or on its target.
class SkeletonController : public Component {
public:
    Ref<Component> controlTarget;

    SkeletonEntity& Controller();

    static void Describe(Fields<SkeletonController>& f);

private:
    std::unique_ptr<SkeletonEntity> entity_;
};

}  // namespace tallivar
