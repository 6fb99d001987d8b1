#pragma once

#include <string>

#include "engine/core/Math.h"
#include "game/battle/skills/specials/HAtkManager.h"
#include "game/common/Numerics.h"

namespace tallivar {

class RangeSignLine;
class SceneObject;

// The charge of a special attack, which grows while the button is held. It is divided into `MaxChargeCount` equal layers.
class HAtkValueManager {
public:
    static void Describe(Fields<HAtkValueManager>& f);

    int MaxChargeCount = 4;
    int SingleChargeNum = 10000;  // units of charge in each of the `MaxChargeCount` layers
    FloatNumeric ChargeSpeed;     // units of charge per second
    int PreChargeLayer = 0;       // number of full layers in the charge that the last cast has spent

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

// Manages a special attack that charges while its button is held. After the button is released, the charge stays until the cast spends it.
class HAtkManager_Chargable : public HAtkManager {
public:
    static void Describe(Fields<HAtkManager_Chargable>& f);

    HAtkValueManager ValueManager;
    bool startCharge = false;
    bool update = true;  // false during the cast state; nothing reads it

    float ChargeLayer() const { return ValueManager.CurrentChargeLayer(); }
    float ChargePercent() const { return ValueManager.ChargePercent(); }

    // Called when the button is pressed, while it is held, and when it is released
    virtual void Prepare() { startCharge = true; }
    virtual void Charge();
    virtual void Release() {}
    // Spends the charge. Unlike `HAtkManager::Cast`, this notifies neither the special attack nor the rules.
    int Cast() override;

protected:
    void Init() override { ValueManager.Clear(); }
};

// A special attack that displays the range of its current charge as a line on the ground.
class HAtkManager_ShowChargeRange : public HAtkManager_Chargable {
public:
    static void Describe(Fields<HAtkManager_ShowChargeRange>& f);

    float maxRange = 0;      // length in metres, at full charge, of the line on the ground that shows the aim
    float Threshold = 0.2f;  // minimum charge, from 0 to 1, for which the line that shows the aim is displayed
    float rotateSpeed = 120;
    Ref<RangeSignLine> targetDirShow;
    std::string pointID;

    float MaxRange() const { return maxRange * 2; }
    SceneObject& Point() const;
    // Turns the aim in the direction of the stick, in the plane of the screen.
    void UpdateDir() const;

    bool IsValid() const override { return true; }
    void Prepare() override;
    void Charge() override;
    void Release() override;
};

// A display with three marks for the charge of a special attack. Each shows how full one of its layers is, from 0 to 1.
class IChargeSign {
public:
    virtual void Charge(float left, float middle, float right) = 0;

protected:
    ~IChargeSign() = default;
};

}  // namespace tallivar
