/*
 * Makes the SkeletonEntity for a figure chosen in a template on the first call to Controller() and
 * returns the same one afterwards, so callbacks set on it stay.
 */
#include "game/spare/presentation/clips/SkeletonController.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

void SkAnimData::Describe(Fields<SkAnimData>& f) {
    f("target", &SkAnimData::target);
    f("skeletonTarget", &SkAnimData::skeletonTarget);
    f("anims", &SkAnimData::anims);
}

SkeletonEntity* SkAnimData::Controller() {
    if (!SkeletonTarget()) {
        Log::Error("未设置target");  // the target is missing
        return nullptr;
    }
    // The target must be set before the first call, since the entity takes it only here. Copies
    // made afterwards share the entity.
    if (!entity_) entity_ = std::make_shared<SkeletonEntity>(SkeletonTarget());
    return entity_.get();
}

void SkeletonController::Describe(Fields<SkeletonController>& f) { f("controlTarget", &SkeletonController::controlTarget); }
REGISTER(SkeletonController);

SkeletonEntity& SkeletonController::Controller() {
    if (!entity_) entity_ = std::make_unique<SkeletonEntity>(controlTarget ? controlTarget.Get() : this);
    return *entity_;
}

}  // namespace tallivar
