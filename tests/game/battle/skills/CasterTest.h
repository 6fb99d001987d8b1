#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "game/assets/AssetPool.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/world/loaders/SkillEntityLoadManager.h"
#include "tests/game/battle/actions/ActionTest.h"
#include "tests/support/Trace.h"

namespace tallivar {

// Returns all skill entities that are in use, active or not.
inline std::vector<Loan<SkillEntityBase>> LentEntities() {
    std::vector<Loan<SkillEntityBase>> lent;
    for (const auto& pool : SkillEntityLoadManager::instance()->AssetCache()) {
        for (const Ref<SceneObject>& object : pool->ActiveObjects()) {
            if (object) lent.emplace_back(object->Get<SkillEntityBase>());
        }
    }
    return lent;
}

// A caster at 0,0 that faces right, the dummies A at 3,0, B at 6,0 and C at 4,-3, and the room's wall at x = 10. C is the caster's target.
// The caster's state machine and the entities are the files named trial_* in tests/screens.
//
// The trace contains these events, with positions in whole metres:
//
//     +bullet@0,0  an entity was released
//     A            an entity has hit this dummy
//     -bullet@7,0  an entity has returned to its pool
//     imp@4,-3     a character has appeared
class CasterTest : public ActionTest {
protected:
    struct FixedTarget final : Component, IAITargetHolder {
        Ref<SceneObject> target;
        SceneObject* AITarget() const override { return target.Get(); }
        void SetAITarget(SceneObject* object, float) override { target = object; }
    };

    CasterTest() {
        BeginWith();
        // The traces depend on the order of frames and physics steps, so each test starts at the same point of that cycle, however long
        // loading took.
        while (RoundToInt(static_cast<float>(Time::Now() * 60)) % 30 != 20) Frames(1);
        Hero().status->ExpExtraAddRate.SetBaseValue(0);  // a level up would open a window
        middle = {};
        Put(Hero(), -8, -9);
        for (Ref<Character>& dummy : dummies) dummy = Spawn("trial_dummy", 0, 0);
        PutDummies();  // otherwise they would push the first caster away
        arrivals_ = Character::OnAddTotal().Add([this](Character& who) {
            if (who.ID() != "trial_imp") return;
            trace("imp" + PlaceOf(who.Position()));
            imps.emplace_back(who);
        });
    }

    // Resets all positions, and gives a new caster this ability. `ability` is a component as in a template.
    SkillAbility& SetUpCaster(std::string_view ability) {
        ClearStage();
        SpawnCaster();
        for (Ref<Character>& dummy : dummies) {
            dummy->ReviveHandle();
            MakeTough(*dummy);
        }
        Pass(0.6f);
        Put(*caster, 0, 0);
        PutDummies();

        skill = Scenes::Adopt(ReadTree(Json::Parse(Format("{{ {0} }}", ability)))).Need<SkillAbility>();
        caster->skillManager->AddSkill(*skill);
        Pass(0.1f);
        trace.Take();
        return *skill;
    }

    void PutDummies() {
        Put(*dummies[0], 3, 0);
        Put(*dummies[1], 6, 0);
        Put(*dummies[2], 4, -3);
    }

    // The pool contains only one caster, so this is always the same object.
    void SpawnCaster() {
        caster = Spawn("trial_caster", 0, 0);
        if (!caster->Get<FixedTarget>()) caster->aiTargetHolder = &caster->GetObject().Add<FixedTarget>();
        Target(dummies[2].Get());
        hits_ = caster->battleObjectManager->onDamageOver.Add([this](BeHurtInfo& hit) {
            trace(std::string(1, static_cast<char>('A' + (std::ranges::find(dummies, hit.target) - dummies.begin()))));
        });
    }

    void Target(const Character* who) { CharacterTotalControllerUtility::SetTarget(*caster, who ? &who->GetObject() : nullptr, 0); }
    bool Release() { return caster->skillManager->ReleaseSkill(skill.Get()).has_value(); }
    bool IsCasting() const { return caster->GetObject().IsActive() && IsIn(skill->skillID, *caster); }

    // Continues the run, and records the trace.
    void Watch(float seconds) {
        for (int frames = RoundToInt(seconds * 60); frames > 0; --frames) {
            Frames(1);
            NoteEntities();
        }
    }

    void KillImps() {
        for (const Loan<Character>& imp : std::exchange(imps, {})) {
            if (imp) imp->Eliminate();
        }
    }

    std::string PlaceOf(Vec3 position) const { return Format("@{0},{1}", RoundToInt(position.x), RoundToInt(position.z)); }

    Ref<Character> caster;
    Ref<SkillAbility> skill;
    std::array<Ref<Character>, 3> dummies;
    std::vector<Loan<Character>> imps;
    Trace trace;

private:
    struct Released {
        Loan<SkillEntityBase> entity;
        std::string name;
        Vec3 position;
    };

    void ClearStage() {
        KillImps();
        released_.clear();
        if (skill) caster->skillManager->RemoveSkill(*skill);
        if (skill) Destroy(skill->GetObject());
        if (caster) caster->Eliminate();
        RunUntil([&] { return !caster || !caster->GetObject().IsActive(); });
    }

    void NoteEntities() {
        for (Released& known : released_) {
            if (known.entity) known.position = known.entity->GetObject().Position();
            if (!known.entity) trace("-" + known.name + PlaceOf(known.position));
        }
        std::erase_if(released_, [](const Released& known) { return !known.entity; });
        for (const Loan<SkillEntityBase>& entity : LentEntities()) {
            if (!entity->Releasing() || std::ranges::count(released_, entity, &Released::entity)) continue;
            released_.push_back({entity, entity->ID().substr(entity->ID().find('_') + 1), entity->GetObject().Position()});
            trace("+" + released_.back().name + PlaceOf(released_.back().position));
        }
    }

    std::vector<Released> released_;
    Subscription hits_, arrivals_;
};

}  // namespace tallivar
