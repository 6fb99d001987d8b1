// Passive skills that react to waves, rooms, changes of shape and reflected projectiles.

#include "game/spare/battle/passives/events/RunEventPassives.h"

#include <deque>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Task.h"
#include "engine/core/time/Wait.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/passives/defence/DeadSkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "game/world/scenes/ISceneMapInitter.h"

namespace tallivar {

void BattleOverHandleSkillAbility::Prepare() {
    // There is no session outside a run, and then nothing is listened to.
    if (const BattleSession* run = VSBattleManager::CurrentSession()) Listen(run->Wave->onWaveEnd, Reacting());
}

void BattleOverAccumulateAbility::Describe(Fields<BattleOverAccumulateAbility>& f) {
    f.Base<SkillAbility>();
    // With a value of 5, the first four waves only count, and the fifth and each later one
    // succeed, because success does not reset the count. Unprepare does.
    f("needAccumulateTime", &BattleOverAccumulateAbility::needAccumulateTime);
}

// Acts each time a room is entered.
class EnterRoomHandleSkillAbility : public Reaction<RoomCreateForm*> {
    // The map may not exist yet when the skill is prepared, so a coroutine waits for it and adds
    // the listener then.
    void Prepare() override { ListenOnceThereIsAMap(this, Subscriber()); }

    // Static and with its parameters by value, so that the coroutine's frame holds its own
    // references while it is suspended. It checks once per frame and ends without listening if the
    // subscriber goes away first.
    static Task<> ListenOnceThereIsAMap(Ref<EnterRoomHandleSkillAbility> self, Ref<const Object> subscriber) {
        while (subscriber) {
            if (ISceneMapInitter* map = Visitor::Level() ? Visitor::Level()->CurrentSceneMapInitter() : nullptr) {
                co_return self->Listen(map->OnEnterRoom, self->Reacting());
            }
            co_await NextFrame();
        }
    }
};

// Increases the chance that breakable objects in the room drop coins. This adds up each time a room is entered.
class EnterRoomChangeDropRateAbility : public EnterRoomHandleSkillAbility {
public:
    static void Describe(Fields<EnterRoomChangeDropRateAbility>& f) {
        f.Base<SkillAbility>();
        f("addValue", &EnterRoomChangeDropRateAbility::addValue);
        f("multiValue", &EnterRoomChangeDropRateAbility::multiValue);
    }
    void Act(RoomCreateForm* room) override {
        for (const CharacterTotalController* barrier : room->GetObject().AllInChildren<CharacterTotalController>()) {
            // Only breakable objects with a skill manager qualify. The manager must be checked
            // here because the next line uses it.
            if (barrier->GetObject().Tag() != TallivarGameConfigSetting::instance()->beBrokenTag || !barrier->skillManager) continue;
            // Gives null if the object has no skill with this id or if it is of another type. Such
            // objects are skipped.
            auto* drop = dynamic_cast<DeadReleaseSkillAbility*>(barrier->skillManager->FindSkillAbilty("DeadReleaseCoin"));
            if (!drop) continue;
            // Each object gets its own pair of modifiers. They stay in the deques, which do not
            // move existing elements when they grow at the end, so earlier modifiers keep their
            // addresses.
            drop->releaseProbability.AddModifier(adds_.emplace_back(addValue));
            drop->releaseProbability.AddModifier(rates_.emplace_back(multiValue));
        }
    }

private:
    float addValue = 0, multiValue = 0;
    std::deque<FloatModifierAdd> adds_;
    std::deque<FloatModifierMulti> rates_;
};
REGISTER(EnterRoomChangeDropRateAbility);

// Acts once when it is prepared, and at each change of the owner's shape.
class StageChangeHandleSkillAbility : public Reaction<bool> {
    // The result of the cast is used without a check, so this skill belongs only on owners with an
    // EmotionCharacterTotalController.
    void Prepare() override { total.As<EmotionCharacterTotalController>()->AddOnSwitchShape(&Subscriber(), Reacting()); }
};

class StageChangeReleaseEntitySkillAbility : public StageChangeHandleSkillAbility {
    void Act(bool) override { ReleaseEntitiesAtOwner(*this); }
};
REGISTER(StageChangeReleaseEntitySkillAbility);

// Acts when the owner has reflected a projectile.
class ReboundBarrageOverHandleSkillAbility : public Reaction<> {
protected:
    void Prepare() override { Listen(Hub().onReboundOver, 1, Reacting()); }
    Pays Payment() const override { return Pays::AfterCheck; }
};

class ReboundBarrageOverRecoverHPSkillAbility : public ReboundBarrageOverHandleSkillAbility, public EnhanceFed {
public:
    using Self = ReboundBarrageOverRecoverHPSkillAbility;
    static void Describe(Fields<Self>& f) {
        f.Base<SkillAbility>();
        f("recoverRate", &Self::recoverRate);
        f("hasLimit", &Self::hasLimit);
        f("maxLimitTime", &Self::maxLimitTime);
    }
    // With a limit of 3, the counts 0, 1 and 2 pass and the fourth heal is refused. Without a
    // limit the count has no influence.
    bool Check() override { return !hasLimit || heals_ < maxLimitTime.FinalValue(); }
    void Act() override {
        // The share refers to the maximum health, not to the missing health: at 0.05 and a maximum
        // of 200, each reflection restores 10.
        Status().AddHP(Status().MaxHP() * recoverRate.FinalValue());
        ++heals_;
    }
    // The enhancement replaces the base rate from the template instead of adding to it.
    void TakeEnhanceValue(float value) override { recoverRate.SetBaseValue(value); }

protected:
    FloatNumeric recoverRate{0.05f};  // share of the maximum health
    bool hasLimit = false;
    IntNumeric maxLimitTime{3};
    // Counts heals even without a limit. Nothing in this class resets it, so here the limit covers
    // all waves together.
    int heals_ = 0;
};
REGISTER(ReboundBarrageOverRecoverHPSkillAbility);

// Heals the owner for reflected projectiles. The limit applies to each wave.
class ReboundBORecoverHPRefreshWithBattleSkillAbility : public ReboundBarrageOverRecoverHPSkillAbility {
    void Prepare() override {
        // The base class adds the listener for reflections. Without this call the skill would
        // never heal.
        ReboundBarrageOverRecoverHPSkillAbility::Prepare();
        // Outside a run there are no waves to listen to, so the count is not reset and the limit
        // applies overall.
        if (const BattleSession* run = VSBattleManager::CurrentSession()) Listen(run->Wave->onWaveStart, [this] { heals_ = 0; });
    }
};
REGISTER(ReboundBORecoverHPRefreshWithBattleSkillAbility);

}  // namespace tallivar
