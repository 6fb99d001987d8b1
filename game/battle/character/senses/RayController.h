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

// Converts the results of a detection into game state, for example whether the character is on the ground or sees a target.
class RayHandle3D : public Object {
public:
    Ref<RayController3DBase> controller;
    CharacterTotalController* Character() const;

    void Init(RayController3DBase& owner);
    // Initialises a derived class. Called before the detections are initialised.
    virtual void Init() {}

    // Each update calls `CheckRay`, and then `TriggerDispose` if that returned true, otherwise `TriggerDisposeFalse`
    virtual bool CheckRay() = 0;
    virtual void TriggerDispose(GravityMotor*) {}
    virtual void TriggerDisposeFalse(GravityMotor*) {}
};

// Manages a character's senses. Each physics step runs all detections and then all handles, which read the results.
class RayController3DBase : public ManagerBase {
public:
    static void Describe(Fields<RayController3DBase>& f);

    std::vector<Ref<Collider>> ignoreColliderList;
    std::vector<RayHandle3DType> handleTypeList;
    std::vector<Ref<RayDetection3D>> detectionList;

    // Return the first detection, which casts a sensor, or the first handle, which interprets the results, of class T. Null if there is
    // none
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

    // Updates the senses: runs all detections, which cast their sensors, and then all handles, which interpret the results.
    virtual void RayAction(GravityMotor* motor);
    // Runs the detection of class T at once, even if it would skip the current update.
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

// The senses of a character. With exactly one detection they aren't updated in the physics step, but once per frame if `selfDetection` is
// true, and by calls of `RayAction`.
class RayController final : public RayController3DBase {
public:
    static constexpr float skinWidth = 0.02f;

    static void Describe(Fields<RayController>& f);

    bool selfDetection = false;  // also updates the senses once per frame, except for detections that need the character's motor
    float slopeMaxAngle = 45, cellMaxAngle = 30;

    void UpdateAction(float deltaTime) override;
    void OnLate() override;
};

}  // namespace tallivar
