// Enhancement effects that summon followers and modify them. Outside a run they do nothing.

#include <deque>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"
#include "game/battle/buffs/shared/AttributeModifiers.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/common/Marks.h"
#include "game/common/RandomValues.h"
#include "game/common/Transforms.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSFollowerController.h"
#include "game/world/loaders/RoleLoadManager.h"

namespace tallivar {
namespace {

// Returns null outside a run, so callers have to check the result. It is looked up anew at each
// call, because the controller belongs to the current run.
VSFollowerController* FollowersOfRun() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return run ? run->Follower.get() : nullptr;
}

}  // namespace

// Creates one follower per level.
class EnhanceTemplateEffect_CreateFollowerEffect : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_CreateFollowerEffect>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("createFollowerName", &EnhanceTemplateEffect_CreateFollowerEffect::createFollowerName).Mark(CreatureId);
    }

private:
    void OnEffect() override {
        // Checked before anything is created, since outside a run there is no controller that
        // could take the new follower.
        if (!FollowersOfRun()) return;
        RoleLoadManager& roles = *RoleLoadManager::instance();
        SceneObject* made = roles.CreateAsset(createFollowerName, &Owner(), roles.followerGroup);
        if (!made) return;

        const Vec3 near = Owner().Position();
        const float x = Range(-1.f, 1.f), z = Range(-1.f, 1.f);
        // Places the follower up to 1 unit from the owner on each horizontal axis. The height is
        // fixed and doesn't follow the owner's.
        SetPosition(*made, {near.x + x, 0.1f, near.z + z});
        auto& follower = made->Need<CharacterTotalController>();
        // The order matters: the follower is revived and registered before the event is raised, so
        // rules that react to the event find it ready and among the followers of the run.
        follower.ReviveHandle();
        FollowersOfRun()->AddFollower(follower, Enhance());
        RaiseAffixEvent(AffixesEffectTriggerType::OnCreateFollower, Ref(follower));
    }
    // Each level creates one more follower and keeps the earlier ones: activated at level 1 and
    // raised to 3, the effect has created three.
    void OnLevelUP() override { OnEffect(); }
    void OnDisableEffect() override {
        // The followers were registered under the enhancement, so it is enough to name it here and
        // the effect needs no list of its own.
        if (VSFollowerController* followers = FollowersOfRun()) followers->RemoveFollower(Enhance());
    }

    std::string createFollowerName;
};
REGISTER(EnhanceTemplateEffect_CreateFollowerEffect);

// Changes attributes of the enhancement's own followers or of all followers, including those that are created later.
class EnhanceTemplateEffect_ModifyFollowerAttribute : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_ModifyFollowerAttribute>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("isGlobal", &EnhanceTemplateEffect_ModifyFollowerAttribute::isGlobal);
        f("modifyDataList", &EnhanceTemplateEffect_ModifyFollowerAttribute::modifyDataList);
    }
    // The modifiers must be removed because the follower controller holds pointers to them.
    ~EnhanceTemplateEffect_ModifyFollowerAttribute() override { TakeOff(); }

private:
    void OnEffect() override {
        // Removes the modifiers of an earlier activation, so that they don't count twice. This
        // must come before `followers_` is set, because they have to be removed from the
        // controller that received them.
        TakeOff();
        followers_ = FollowersOfRun();
        if (!followers_) return;
        for (const AttributeModifyData& data : modifyDataList) {
            ValuedModifier& modifier = modifiers_.emplace_back(data.Kind(), data.Times(Level()));
            // Null in place of the enhancement makes the modifier apply to all followers. The
            // controller gets a pointer to the modifier, not a value, so the modifier must stay in
            // `modifiers_` until TakeOff.
            followers_->AddAttributeModifier(data.statusType, modifier.Get(), isGlobal ? nullptr : Enhance());
        }
    }
    void OnLevelUP() override {
        // Changes the values in place, since the controller already has the pointers, and then has
        // the attribute recalculated. If the effect isn't applied, `modifiers_` is empty and
        // nothing happens.
        for (size_t i = 0; followers_ && i < modifiers_.size(); ++i) {
            modifiers_[i].SetValue(modifyDataList[i].Times(Level()));
            followers_->RecalculateFollowerStatus(modifyDataList[i].statusType);
        }
    }
    void OnDisableEffect() override { TakeOff(); }

    void TakeOff() {
        for (size_t i = 0; followers_ && i < modifiers_.size(); ++i) {
            // Each modifier is taken from the controller before the list is cleared, which
            // destroys it. Modifier i belongs to entry i of `modifyDataList`, so the data must not
            // change in between.
            followers_->RemoveAttributeModifier(modifyDataList[i].statusType, modifiers_[i].Get());
        }
        modifiers_.clear();
    }

    bool isGlobal = false;
    std::vector<AttributeModifyData> modifyDataList;
    // The controller that holds the modifiers. It is remembered instead of looked up again,
    // because another run may have begun by the time they are removed.
    Ref<VSFollowerController> followers_;
    std::deque<ValuedModifier> modifiers_;  // a deque, because the controller holds pointers to them
};
REGISTER(EnhanceTemplateEffect_ModifyFollowerAttribute);

// Changes the main projectile of the enhancement's followers. On deactivation it switches to the previous index.
class EnhanceTemplateEffect_SwitchFollowerCastProjectileComponent : public EnhanceTemplateEffectBase {
public:
    using Self = EnhanceTemplateEffect_SwitchFollowerCastProjectileComponent;
    static void Describe(Fields<Self>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("index", &Self::index);
    }

private:
    void OnEffect() override { SwitchTo(index); }
    // Relies on the order of the indices, not on what was selected before: with an index of 2,
    // activation selects 2 and deactivation 1.
    void OnDisableEffect() override { SwitchTo(index - 1); }
    void SwitchTo(int shot) const {
        if (!FollowersOfRun()) return;
        // Reaches the followers that the enhancement has at the time of the call. Those without a
        // character or a projectile manager are skipped.
        for (const Follower& follower : FollowersOfRun()->FollowersOf(Enhance())) {
            if (follower.total && follower.total->castProjectileManager) follower.total->castProjectileManager->SwitchMainComponent(shot);
        }
    }

    int index = 0;
};
REGISTER(EnhanceTemplateEffect_SwitchFollowerCastProjectileComponent);

}  // namespace tallivar
