#pragma once

// Two ways for a template to name a figure, and keep an entity of its own for it.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/presentation/clips/SkeletonEntity.h"

namespace tallivar {

// A figure and some of its animations, as a field of the component that plays them.
class SkAnimData {
public:
    // The first counts only without the second.
    Ref<Component> target, skeletonTarget;
    std::vector<std::string> anims;

    Component* SkeletonTarget() const { return skeletonTarget ? skeletonTarget.Get() : target.Get(); }
    // Empty for a number that has none.
    std::string_view GetAnim(int index) const { return index >= 0 && index < std::ssize(anims) ? std::string_view(anims[index]) : ""; }
    SkeletonEntity* Controller();

    static void Describe(Fields<SkAnimData>& f);

private:
    std::shared_ptr<SkeletonEntity> entity_;
};

// Holds the entity of the figure beside it, or beside its target.
class SkeletonController : public Component {
public:
    Ref<Component> controlTarget;

    SkeletonEntity& Controller();

    static void Describe(Fields<SkeletonController>& f);

private:
    std::unique_ptr<SkeletonEntity> entity_;
};

}  // namespace tallivar
