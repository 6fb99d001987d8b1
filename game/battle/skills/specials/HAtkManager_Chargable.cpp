/*
 * Collects charge while the button is held and turns it into whole layers when the attack is cast.
 * The expected order is `Prepare` at the press, `Charge` repeatedly during the hold, `Release`,
 * and then `Cast`. The amount lives in `ValueManager` and outlasts the release, because `Cast` is
 * what empties it. The subclasses only add feedback to these steps: either marks above the hero
 * with an effect at full charge, or a line that shows range and direction.
 */
#include "game/battle/skills/specials/HAtkManager_Chargable.h"

#include "engine/animation/figures/Facing.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/assets/Loan.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/CharacterFXManager.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/UIComponentShowManager.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/signs/RangeSign.h"

namespace tallivar {
namespace {

class HAtkManager_ChargeDash final : public HAtkManager_ShowChargeRange {};
REGISTER(HAtkManager_ChargeDash);

class HAtkManager_ChargeShuRiKen final : public HAtkManager_ShowChargeRange {};
REGISTER(HAtkManager_ChargeShuRiKen);

// Displays the charged layers above the hero, and an effect when the charge is full.
class HAtkManager_ChargeSlap final : public HAtkManager_Chargable {
public:
    static void Describe(Fields<HAtkManager_ChargeSlap>& f) {
        f.Base<HAtkManager_Chargable>();
        f("heightOffset", &HAtkManager_ChargeSlap::heightOffset_);
        f("fxKey", &HAtkManager_ChargeSlap::fxKey_);
        f("LabelChargeSign", &HAtkManager_ChargeSlap::signKey_);
    }

    void Prepare() override {
        HAtkManager_Chargable::Prepare();
        // The sign is shown under this manager and `signKey_`. Later position updates have to pass
        // the same pair, while hiding needs only the manager.
        const SceneObject* sign = Displays() ? Displays()->ShowComponentInPos(SignPlace(), this, signKey_) : nullptr;
        chargeSign_ = sign ? sign->Get<IChargeSign>() : nullptr;
    }

    void Charge() override {
        HAtkManager_Chargable::Charge();
        // Once the charge is full, the effect has started and the sign is gone, so the remaining
        // calls of this hold have nothing to display. `Release` resets the flag for the next hold.
        if (releasedFx_) return;
        const float layer = ChargeLayer();
        if (layer < ValueManager.MaxChargeCount) {
            // The hero can move while charging, so the place is worked out again on each call.
            if (Displays()) Displays()->UpdateComponentPos(SignPlace(), this, signKey_);
            // Each mark takes one layer, from left to right. A layer value of 1.5 gives 1, 0.5 and
            // 0: the first mark is full, the second half full and the third empty.
            if (chargeSign_) chargeSign_->Charge(Clamp01(layer), Clamp01(layer - 1), Clamp01(layer - 2));
            return;
        }
        HideSign();
        const SceneObject* effect = total->fxManager ? total->fxManager->ReleaseFX(fxKey_, true) : nullptr;
        fullEffect_ = effect ? effect->Get<FXBase>() : nullptr;
        releasedFx_ = true;
    }

    void Release() override {
        // Clears `startCharge` and continues only if it was set, so a release without a preceding
        // `Prepare` leaves the displays alone. The charge itself isn't touched.
        if (!std::exchange(startCharge, false)) return;
        HideSign();
        if (fullEffect_) fullEffect_->ReleaseOver();
        releasedFx_ = false;
    }

    int Cast() override {
        // The base method returns 0 but stores the number of spent layers in `PreChargeLayer`, so
        // it has to run before that field is logged and returned.
        HAtkManager_Chargable::Cast();
        Log::Info("蓄力打击消耗了：{0}层数", ValueManager.PreChargeLayer);  // "layers that the charged strike has spent"
        return ValueManager.PreChargeLayer;
    }

private:
    static UIComponentShowManager* Displays() {
        const TallivarEffectManager* feedback = TallivarEffectManager::CurrentInstance();
        return feedback ? feedback->uiComponentShow.Get() : nullptr;
    }

    Vec3 SignPlace() const { return total->Position() + Vec3(0, heightOffset_, 0); }

    void HideSign() {
        if (Displays()) Displays()->HideComponentBuyCaller(this);
        chargeSign_ = nullptr;
    }

    float heightOffset_ = 1;
    std::string fxKey_, signKey_;

    Ref<IChargeSign> chargeSign_;
    Loan<FXBase> fullEffect_;
    bool releasedFx_ = false;
};
REGISTER(HAtkManager_ChargeSlap);

}  // namespace

void HAtkValueManager::Describe(Fields<HAtkValueManager>& f) {
    f("MaxChargeCount", &HAtkValueManager::MaxChargeCount);
    f("SingleChargeNum", &HAtkValueManager::SingleChargeNum);
    f("ChargeSpeed", &HAtkValueManager::ChargeSpeed);
}

void HAtkValueManager::Update(float deltaTime) {
    // The setter clamps, so the last step lands exactly on the maximum. With the default 4 layers
    // of 10000 units, 39900 plus a step of 160 becomes 40000, and the layer value is exactly 4.
    // The check for a full charge in `HAtkManager_ChargeSlap` depends on reaching that value.
    if (current_ < MaxChargeNum()) SetCurrentChargeNum(current_ + ChargeSpeed.FinalValue() * deltaTime);
}

void HAtkManager_Chargable::Describe(Fields<HAtkManager_Chargable>& f) { f("ValueManager", &HAtkManager_Chargable::ValueManager); }
REGISTER(HAtkManager_Chargable);

void HAtkManager_Chargable::Charge() {
    if (startCharge) ValueManager.Update(Time::Delta());
}

int HAtkManager_Chargable::Cast() {
    // Read before `Clear`, which would make it 0. Only full layers count: 25000 units in layers of
    // 10000 are 2.5 layers, stored as 2, and the remaining half layer is lost as well.
    ValueManager.PreChargeLayer = FloorToInt(ChargeLayer());
    ValueManager.Clear();
    return 0;
}

void HAtkManager_ShowChargeRange::Describe(Fields<HAtkManager_ShowChargeRange>& f) {
    f.Base<HAtkManager_Chargable>();
    f("maxRange", &HAtkManager_ShowChargeRange::maxRange);
    f("Threshold", &HAtkManager_ShowChargeRange::Threshold);
    f("rotateSpeed", &HAtkManager_ShowChargeRange::rotateSpeed);
    f("targetDirShow", &HAtkManager_ShowChargeRange::targetDirShow);
    f("pointID", &HAtkManager_ShowChargeRange::pointID);
}

SceneObject& HAtkManager_ShowChargeRange::Point() const { return total->pointManager->GetPoint(pointID); }

void HAtkManager_ShowChargeRange::UpdateDir() const {
    const Vec2 push = total->Motor() ? total->Motor()->PushVe() : Vec2();
    // Without a push the last aim stays. The horizontal part is multiplied by the facing, so the
    // angle is measured from the hero's front: a push of (-1, 1) with a facing of -1 gives 45
    // degrees, the same as (1, 1) with a facing of 1. The y angle is kept because it holds the
    // turn to the left or right.
    if (!Equal(push, {})) Point().SetAngles({0, Point().Angles().y, Degrees(std::atan2(push.y, push.x * total->Facing()))});
}

void HAtkManager_ShowChargeRange::Prepare() {
    HAtkManager_Chargable::Prepare();
    // Starts each hold with an aim that matches the current facing. `UpdateDir` then only changes
    // the tilt.
    Point().SetRotation(total->Facing() < 0 ? facingLeft : facingRight);
}

void HAtkManager_ShowChargeRange::Charge() {
    HAtkManager_Chargable::Charge();
    // The charge must exceed the threshold. With the defaults that takes more than 8000 of 40000
    // units. Charge left from an earlier hold counts too, so the line can appear at once.
    if (!targetDirShow || ChargePercent() <= Threshold) return;
    const float tilt = Point().LocalAngles().z;
    targetDirShow->GetObject().SetActive(true);
    targetDirShow->SetLength(maxRange * ChargePercent(), 1);
    // The aim is a rotation around z, but the line lies on the ground and turns around y. A tilt
    // of 30 becomes -30 when the hero faces right and 210 when facing left.
    targetDirShow->SetAngle({0, total->Facing() > 0 ? -tilt : tilt + 180, 0});
}

void HAtkManager_ShowChargeRange::Release() {
    if (targetDirShow) targetDirShow->GetObject().SetActive(false);
}

}  // namespace tallivar
