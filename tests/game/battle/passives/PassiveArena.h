#pragma once

#include "engine/core/scene/Scenes.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/passives/Reaction.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/entities/SkillEntity.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "tests/game/battle/buffs/BuffArena.h"

namespace tallivar {

// A hero who faces right, with a skill "Probe" and passive skills that release the entity "probe", and an enemy 4 m in front of her. Both
// probes write to the trace.
class PassiveArena : public BuffArena {
public:
    PassiveArena() {
        current = this;
        foe = &Make("sparring_partner", {4, 0, 0});
        foe->SetID("sparring_partner");  // its copies are spawned by this id
        foe->GetObject().SetTag(TallivarGameConfigSetting::instance()->enemyTag);
        probe = &Add("ProbeSkill", R"("skillID": "Probe")");
    }
    static inline PassiveArena* current = nullptr;

    SkillAbility& Add(std::string_view kind, std::string_view fields = "", Character* owner = nullptr) {
        SkillManager& skills = *(owner ? owner : hero)->skillManager;
        const std::string json =
            Format(R"({{ "{0}": {{ "skillID": "{0}", "entityID": "probe"{1} {2} }} }})", kind, fields.empty() ? "" : ",", fields);
        SceneObject& object = Scenes::Adopt(ReadTree(Json::Parse(json)), &skills.GetObject());
        passive = &object.Need<SkillAbility>();
        skills.AddSkill(*passive);
        return *passive;
    }

    // Creates the record of a hit without dealing it.
    static BeHurtInfo Record(Character& attacker, Character& target, float damage = 10) {
        BeHurtInfo hit{.damage = attacker.battleObjectManager->attacklist.front().damage, .beDamaged = FirstHurtBody(target)};
        hit.attacker = attacker;
        hit.target = target;
        hit.damageInfo.SetExpectDamage(damage);
        hit.damageDir = attacker.Position() - target.Position();
        hit.oriHp = target.status->HP();
        return hit;
    }
    BattleObjectManager& Hub() const { return *hero->battleObjectManager; }

    Character* foe = nullptr;
    SkillAbility* probe = nullptr;
    SkillAbility* passive = nullptr;  // the last one added
};

}  // namespace tallivar
