#pragma once

#include <memory>
#include <vector>

#include "engine/core/fields/EnumNames.h"
#include "game/battle/character/ManagerBase.h"
#include "game/battle/character/senses/RayDetection3D.h"

namespace tallivar {

class RayController3DBase;

enum class RayHandle3DType { Ground, Barrier, Ceiling, SeekTarget, GetNoise, GetHurt, CheckAttack, Interactive, SeekTargetForInfectFire };
ENUM_NAMES(RayHandle3DType, Ground, Barrier, Ceiling, SeekTarget, GetNoise, GetHurt, CheckAttack, Interactive, SeekTargetForInfectFire);

// Turns what a detection found into game state: on the ground, at a wall, sees a target.
class RayHandle3D : public Object {
public:
    Ref<RayController3DBase> controller;
    CharacterTotalController* Character() const;

    void Init(RayController3DBase& owner);
    // Runs before the detections are initialised.
    virtual void Init() {}

    // Each pass asks `CheckRay`, then calls one of the other two
    virtual bool CheckRay() = 0;
    virtual void TriggerDispose(GravityMotor*) {}
    virtual void TriggerDisposeFalse(GravityMotor*) {}
};

// A character's senses. In each physics step it casts all its detections, then lets all its handles read them.
class RayController3DBase : public ManagerBase {
public:
    static void Describe(Fields<RayController3DBase>& f);

    std::vector<Ref<Collider>> ignoreColliderList;
    std::vector<RayHandle3DType> handleTypeList;
    std::vector<Ref<RayDetection3D>> detectionList;

    // The first of that class, or null
    template <class T>
    T* GetRayDetection() const {
        for (const Ref<RayDetection3D>& detection : detectionList) {
            if (T* match = dynamic_cast<T*>(detection.Get())) return match;
        }
        return nullptr;
    }
    template <class T>
    T* GetRayHandle(bool (*filter)(const T&) = nullptr) const {
        for (const auto& handle : handleList_) {
            T* match = dynamic_cast<T*>(handle.get());
            if (match && (!filter || filter(*match))) return match;
        }
        return nullptr;
    }

    // One pass.
    virtual void RayAction(GravityMotor* motor);
    // Casts one detection now, whatever its check would say.
    template <class T>
    void RayAction() {
        if (T* detection = GetRayDetection<T>()) Cast(*detection);
    }

    using ManagerBase::Init;
    void Init() override;
    virtual void HandleListInit();
    void DetectionListInit();
    void UpdateAction(float deltaTime) override;

private:
    static void Cast(RayDetection3D& detection);

    std::vector<std::unique_ptr<RayHandle3D>> handleList_;
};

// The controller that characters carry. With exactly one detection it makes no passes in the physics step.
class RayController final : public RayController3DBase {
public:
    static constexpr float skinWidth = 0.02f;

    static void Describe(Fields<RayController>& f);

    bool selfDetection = false;  // also makes a pass in each late frame, without a motor
    float slopeMaxAngle = 45, cellMaxAngle = 30;

    void UpdateAction(float deltaTime) override;
    void OnLate() override;
};

}  // namespace tallivar
