// Buff effects that change the character's state machine and figure.

#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

// One parameter of the state machine, with the values for when the buff starts and when it ends.
// `parameterType` selects which of the three pairs is used, and the other two are ignored.
struct AnimatorModifyParameterData {
    enum class Kind { Bool, Int, Float };

    std::string parameterName;
    Kind parameterType = Kind::Float;
    float paramOnFloat = 1, paramOffFloat = 0;
    int paramOnInt = 1, paramOffInt = 0;
    bool paramOnBool = true, paramOffBool = false;
    // Has no effect on a Bool parameter, which is simply set.
    bool isAdditive = false;

    static void Describe(Fields<AnimatorModifyParameterData>& f);

    // Adds the value `times` times if the parameter is additive, and otherwise sets it.
    void Write(StateMachine& machine, bool flag, int whole, float number, int times) const {
        const MachineName name(parameterName);
        switch (parameterType) {
            case Kind::Bool: return machine.SetBool(name, flag);
            // `times` can be negative, which takes the value away. An additive parameter at 4 with
            // a value of 2 and -3 times becomes 4 - 6 = -2.
            case Kind::Int: return machine.SetInt(name, isAdditive ? machine.GetInt(name) + whole * times : whole);
            case Kind::Float:
                return machine.SetFloat(name, isAdditive ? machine.GetFloat(name) + number * static_cast<float>(times) : number);
        }
    }
};
ENUM_NAMES(AnimatorModifyParameterData::Kind, Bool, Int, Float);

void AnimatorModifyParameterData::Describe(Fields<AnimatorModifyParameterData>& f) {
    f("parameterName", &AnimatorModifyParameterData::parameterName);
    f("parameterType", &AnimatorModifyParameterData::parameterType);
    f("paramOnFloat", &AnimatorModifyParameterData::paramOnFloat);
    f("paramOffFloat", &AnimatorModifyParameterData::paramOffFloat);
    f("paramOnInt", &AnimatorModifyParameterData::paramOnInt);
    f("paramOffInt", &AnimatorModifyParameterData::paramOffInt);
    f("paramOnBool", &AnimatorModifyParameterData::paramOnBool);
    f("paramOffBool", &AnimatorModifyParameterData::paramOffBool);
    f("isAdditive", &AnimatorModifyParameterData::isAdditive);
}

// An additive value is added at each change of the number of layers, even when layers are removed. So it doesn't return to its old value
// after that.
class BuffEffectBase_ModifyAnimatorParameter : public BuffEffectBase {
public:
    static void Describe(Fields<BuffEffectBase_ModifyAnimatorParameter>& f) {
        f("listData", &BuffEffectBase_ModifyAnimatorParameter::listData);
    }

private:
    // The on values are written with a count of 1, whatever the number of layers. That has no
    // effect on a parameter that isn't additive, since `times` is ignored there.
    void OnAdd(BuffManager& manager, BuffEntity&) override {
        StateMachine* machine = manager.Total().Animator();
        if (!machine) return;
        for (const auto& data : listData) data.Write(*machine, data.paramOnBool, data.paramOnInt, data.paramOnFloat, 1);
    }
    void OnLayerChanged(BuffManager& manager, BuffEntity& buff) override { OnAdd(manager, buff); }
    // An additive parameter loses its off value once for each layer: with an off value of 0.5 and
    // 3 layers, 1.5 is subtracted. With the default off value of 0 it stays as it is. Other
    // parameters are set to their off value, not to what they held before the buff.
    void OnRemove(BuffManager& manager, BuffEntity& buff) override {
        StateMachine* machine = manager.Total().Animator();
        if (!machine) return;
        for (const auto& data : listData)
            data.Write(*machine, data.paramOffBool, data.paramOffInt, data.paramOffFloat, -buff.CurrentBufflayer());
    }

    std::vector<AnimatorModifyParameterData> listData;
};
REGISTER(BuffEffectBase_ModifyAnimatorParameter);

// Changes the character's skin. If something else replaces the skin, this effect restores it once, and accepts the next replacement.
class BuffEffectBase_SwitchSkin : public BuffEffectBase {
public:
    static void Describe(Fields<BuffEffectBase_SwitchSkin>& f) {
        f("targetSkinName", &BuffEffectBase_SwitchSkin::targetSkinName);
        f("fallbackToDefaultIfMissing", &BuffEffectBase_SwitchSkin::fallbackToDefaultIfMissing);
        f("keepConsistentDuringLifetime", &BuffEffectBase_SwitchSkin::keepConsistentDuringLifetime);
    }

private:
    // Updates serve only to notice that something else has replaced the skin. A low frequency is
    // enough for that.
    bool RequiresUpdate() const override { return true; }
    float PreferredUpdateInterval() const override { return BuffLowFrequencyUpdateInterval; }

    void OnAdd(BuffManager& manager, BuffEntity&) override {
        Puppet* puppet = PuppetOf(manager.Total());
        // The name has to be read before Wear, which replaces the skin.
        if (puppet) originalSkinName_ = puppet->Skin().name;
        // Stays false if there is no puppet, or if the skin is missing and the fallback is off.
        // OnUpdate and OnRemove then leave the character alone.
        isApplied_ = puppet && Wear(*puppet, targetSkinName, fallbackToDefaultIfMissing);
        if (!isApplied_) Log::WarningOnce("{0} has no skin \"{1}\"", manager.Total().ObjectName(), targetSkinName);
    }
    void OnUpdate(BuffManager& manager, BuffEntity&, float) override {
        // `hasInsisted_` limits the restoring to one time. Without it, two effects that want
        // different skins would keep replacing each other's.
        if (!keepConsistentDuringLifetime || !isApplied_ || hasInsisted_) return;
        Puppet* puppet = PuppetOf(manager.Total());
        if (!puppet || puppet->Skin().name == targetSkinName) return;
        Wear(*puppet, targetSkinName, fallbackToDefaultIfMissing);
        hasInsisted_ = true;
    }
    void OnRemove(BuffManager& manager, BuffEntity&) override {
        Puppet* puppet = isApplied_ ? PuppetOf(manager.Total()) : nullptr;
        // The old skin comes back only if the target skin is still worn, so a skin that something
        // else has put on meanwhile isn't lost. The last argument allows the first skin of the
        // puppet if the old name can't be found.
        if (puppet && puppet->Skin().name == targetSkinName) Wear(*puppet, originalSkinName_, true);
    }

    static Puppet* PuppetOf(const CharacterTotalController& total) {
        // The character's own animator is preferred. Otherwise its children are searched,
        // including inactive ones, so that a hidden figure gets the skin too.
        WorldFigure* figure =
            total.skeletonAnimator ? total.skeletonAnimator.Get() : total.GetObject().InChildren<WorldFigure>(Inactive::Too);
        // Wear uses the result of Built() without a check, so a puppet that isn't ready counts as
        // no puppet.
        return figure && figure->GetPuppet().IsReady() ? &figure->GetPuppet() : nullptr;
    }
    // Returns false before it touches the puppet if the skin is missing and no default is allowed.
    // In the default case the list of skins must not be empty, because its first entry is used.
    static bool Wear(Puppet& puppet, std::string_view name, bool orDefault) {
        const FigureSkin* skin = puppet.Built()->FindSkin(name);
        if (!skin && !orDefault) return false;
        puppet.SetSkin(skin ? *skin : puppet.Built()->Skins().front());
        puppet.RestDrawings();
        return true;
    }

    std::string targetSkinName;
    bool fallbackToDefaultIfMissing = true, keepConsistentDuringLifetime = true;
    std::string originalSkinName_;
    bool isApplied_ = false, hasInsisted_ = false;
};
REGISTER(BuffEffectBase_SwitchSkin);

}  // namespace tallivar
