#pragma once

#include <string>

#include "engine/core/Math.h"
#include "game/battle/skills/specials/HAtkManager.h"
#include "game/common/Numerics.h"

namespace tallivar {

class RangeSignLine;
class SceneObject;

// A charge that fills in layers.
class HAtkValueManager {
public:
    static void Describe(Fields<HAtkValueManager>& f);

    int MaxChargeCount = 4;
    int SingleChargeNum = 10000;  // units in a layer
    FloatNumeric ChargeSpeed;     // units a second
    int PreChargeLayer = 0;       // the whole layers that were last spent

    float CurrentChargeNum() const { return current_; }
    void SetCurrentChargeNum(float units) { current_ = Clamp(units, 0.f, MaxChargeNum()); }
    float MaxChargeNum() const { return static_cast<float>(MaxChargeCount) * SingleChargeNum; }
    float ChargePercent() const { return InverseLerp(0, MaxChargeNum(), current_); }
    float CurrentChargeLayer() const { return SingleChargeNum > 0 ? current_ / SingleChargeNum : 0; }

    void Update(float deltaTime);
    void Clear() { current_ = 0; }

private:
    float current_ = 0;
};

// A special attack's slot that charges while its button is held. The charge stays from the release until the cast spends it.
class HAtkManager_Chargable : public HAtkManager {
public:
    static void Describe(Fields<HAtkManager_Chargable>& f);

    HAtkValueManager ValueManager;
    bool startCharge = false;
    bool update = true;  // false during the cast state

    float ChargeLayer() const { return ValueManager.CurrentChargeLayer(); }
    float ChargePercent() const { return ValueManager.ChargePercent(); }

    // The button goes down, is held, and comes up
    virtual void Prepare() { startCharge = true; }
    virtual void Charge();
    virtual void Release() {}
    // Spends the charge, and tells neither the skill nor the rules.
    int Cast() override;

protected:
    void Init() override { ValueManager.Clear(); }
};

// Shows on the ground how far the charge will carry.
class HAtkManager_ShowChargeRange : public HAtkManager_Chargable {
public:
    static void Describe(Fields<HAtkManager_ShowChargeRange>& f);

    float maxRange = 0;      // at full charge
    float Threshold = 0.2f;  // the line shows above this share
    float rotateSpeed = 120;
    Ref<RangeSignLine> targetDirShow;
    std::string pointID;

    float MaxRange() const { return maxRange * 2; }
    SceneObject& Point() const;
    // Turns the point by the stick, in the picture's plane.
    void UpdateDir() const;

    bool IsValid() const override { return true; }
    void Prepare() override;
    void Charge() override;
    void Release() override;
};

// A display of three marks, each from 0 to 1, that a charging slot fills.
class IChargeSign {
public:
    virtual void Charge(float left, float middle, float right) = 0;

protected:
    ~IChargeSign() = default;
};

}  // namespace tallivar
