/*
 * Builds a character's sense handles from a list of types and drives them together with the
 * detections. Init creates the handles first, and these look up their detections in detectionList,
 * which must therefore be filled beforehand. Each update then casts all detections before the
 * first handle reads a result. RayController decides whether that happens in the physics step,
 * once per frame or only on request.
 */
#include "game/battle/character/senses/RayController.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/senses/GroundSense.h"
#include "game/battle/character/senses/InteractionSense.h"
#include "game/battle/character/senses/MemorySenses.h"
#include "game/battle/character/senses/ObstacleSenses.h"
#include "game/battle/character/senses/SightSenses.h"

namespace tallivar {
namespace {

std::unique_ptr<RayHandle3D> MakeRayHandle(RayHandle3DType type) {
    switch (type) {
        case RayHandle3DType::Ground: return std::make_unique<RayHandle3DToGround>();
        case RayHandle3DType::Barrier: return std::make_unique<RayHandle3DToBarrier>();
        case RayHandle3DType::Ceiling: return std::make_unique<RayHandle3DToCeiling>();
        case RayHandle3DType::SeekTarget: return std::make_unique<RayHandle3DToSeekTarget>();
        case RayHandle3DType::GetNoise: return std::make_unique<RayHandle3DToGetNoise>();
        case RayHandle3DType::GetHurt: return std::make_unique<RayHandle3DToGetHurt>();
        case RayHandle3DType::CheckAttack: return std::make_unique<RayHandle3DToCheckAttack>();
        case RayHandle3DType::Interactive: return std::make_unique<RayHandle3DToInteractive>();
        // SeekTargetForInfectFire ends up here. The caller skips the null result, so the other
        // handles still work.
        default: Log::WarningOnce("没有RayHandle3DTo：{0}", NameOfMember(type));  // there is no handle of the type {0}
    }
    return nullptr;
}

}  // namespace

CharacterTotalController* RayHandle3D::Character() const { return controller ? controller->total.Get() : nullptr; }

void RayHandle3D::Init(RayController3DBase& owner) {
    // Must be set before Init, because derived classes search for their detection through it.
    controller = owner;
    Init();
}

void RayController3DBase::Describe(Fields<RayController3DBase>& f) {
    f("ignoreColliderList", &RayController3DBase::ignoreColliderList);
    f("handleTypeList", &RayController3DBase::handleTypeList);
    f("detectionList", &RayController3DBase::detectionList);
}

void RayController3DBase::Init() {
    HandleListInit();
    DetectionListInit();
}

void RayController3DBase::HandleListInit() {
    // Destroys the old handles, so pointers from GetRayHandle become invalid when this runs again.
    handleList_.clear();
    for (auto type = handleTypeList.begin(); type != handleTypeList.end(); ++type) {
        // Skips a type that occurs earlier in the list: Ground, Barrier, Ground gives two handles.
        if (std::find(handleTypeList.begin(), type, *type) != type) continue;
        if (std::unique_ptr<RayHandle3D> handle = MakeRayHandle(*type)) handleList_.emplace_back(std::move(handle))->Init(*this);
    }
}

void RayController3DBase::DetectionListInit() {
    for (const Ref<RayDetection3D>& detection : detectionList) {
        if (detection) detection->Init(this);
    }
}

void RayController3DBase::UpdateAction(float) { RayAction(total->Motor()); }

void RayController3DBase::RayAction(GravityMotor* motor) {
    for (const Ref<RayDetection3D>& detection : detectionList) {
        if (detection) detection->StartDetection(motor);
    }
    for (const std::unique_ptr<RayHandle3D>& handle : handleList_) {
        handle->CheckRay() ? handle->TriggerDispose(motor) : handle->TriggerDisposeFalse(motor);
    }
}

// Runs no handles, so after a direct cast they interpret the result only at their next update.
void RayController3DBase::Cast(RayDetection3D& detection) {
    detection.DetectionReset();
    detection.RayToGetHit();
    detection.RayOverAction();
}

void RayController::Describe(Fields<RayController>& f) {
    f.Base<RayController3DBase>();
    f("selfDetection", &RayController::selfDetection);
    f("slopeMaxAngle", &RayController::slopeMaxAngle);
    f("cellMaxAngle", &RayController::cellMaxAngle);
}
REGISTER(RayController);

void RayController::UpdateAction(float deltaTime) {
    // An empty list still updates, so that handles without a detection, such as the one for
    // noises, keep running.
    if (detectionList.size() != 1) RayController3DBase::UpdateAction(deltaTime);
}

void RayController::OnLate() {
    // Without a motor, detections that need one refuse to cast, but all handles run. With several
    // detections, this update comes on top of the one in the physics step.
    if (selfDetection) RayAction(nullptr);
}

}  // namespace tallivar
