/*
 * Prepares a small battle in which buffs, enhancements and rules can be tested step by step. The
 * constructor adds the test's content, opens a run and marks the battle as started before it makes
 * the hero, because the later steps build on the earlier ones. Tests then define buffs or
 * enhancements from JSON text, apply them through the hero's managers and read attribute values or
 * rule variables. HearRuleEvents turns raised rule events into trace entries, which show their
 * order.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/battle/buffs/BuffDataManager.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/battle/rules/AffixesEffectGlobalVariableManager.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/run/VSBattleManager.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {

// A hero with 100 health and 10 attack who isn't updated, and a few rules without actions, which only show that an event was raised.
class BuffArena : public testing::Test, public Object {
public:
    using Stat = CharacterStatusType;
    using Character = CharacterTotalController;

    BuffArena() {
        engine.draws = false;
        The<Assets>().AddRoot(content_.Path());
        VSBattleManager::instance()->CreateSessionIfNeeded();  // cooldowns of rules need the run's clock
        BattleFlags::Now() = {.isStartBattle = true, .isRunning = true};
        hero = &Make("Neva");
    }

    static Character& Make(std::string_view name, Vec3 position = {}) {
        SceneObject& object = *CopyTemplate(name);
        object.SetPosition(position);
        auto& made = object.Need<Character>();
        made.ReviveHandle();
        made.status->HandleLateUpdate();
        Set(made, Stat::attackValue, 10);
        // The maximum comes before SetHP(100), so that 100 is full health.
        Set(made, Stat::maxHP, 100);
        made.status->SetHP(100);
        return made;
    }
    // Changes the base value so that the attribute has this final value.
    static void Set(Character& who, Stat stat, float value) {
        FloatNumeric& numeric = *who.status->GetStatusByType(stat);
        // Moves the base by the gap to the wanted final value: with base 10, final 15 and wanted
        // 20, the base becomes 15. This is exact as long as the final value changes one for one
        // with the base.
        numeric.SetBaseValue(numeric.BaseValue() + value - numeric.FinalValue());
        numeric.Calculation();
    }
    float Value(Stat stat) const { return hero->status->FinalValue(stat); }

    static AffixesEffectGameManager& Rules() { return *AffixesEffectGameManager::Instance(); }
    // The name must belong to a known variable, as the result of FindVariable is dereferenced at
    // once. The reference lets a test change the value as well.
    static VariableValue& Global(std::string_view name) { return Rules().GlobalVariableManager().FindVariable(name)->value; }
    BuffManager& Buffs() const { return *hero->buffManager; }
    EnhanceManager& Enhances() const { return *hero->enhanceManager; }

    // Defines a buff for the test, or an enhancement with the test's own effects and the table row of this id.
    static BuffEntity& DefineBuff(int id, std::string_view fields) {
        // A buff already defined under this id is replaced. The dictionary and the returned
        // reference share the new object, so later changes by a test reach it.
        auto& prototype = BuffDataManager::instance()->BuffDataDic[id] = std::make_shared<BuffEntity>();
        FromJson(*prototype, Json::Parse("{" + std::string(fields) + "}"));
        // Set after the fields, so the caller's id wins over one in the text.
        prototype->buffID = id;
        return *prototype;
    }
    static std::shared_ptr<AddEffectEnhanceTemplate> Groups(int id, std::string_view groups, std::string_view moreFields = "") {
        const auto enhance = std::make_shared<AddEffectEnhanceTemplate>();
        // moreFields stands directly in front of "addEffectDatas", so text that isn't empty must
        // end with a comma. The doubled braces produce single ones.
        FromJson(*enhance, Json::Parse(Format(R"({{ {0} "addEffectDatas": [{1}] }})", moreFields, groups)));
        enhance->enhanceTemplateID = id;
        return enhance;
    }
    static std::shared_ptr<AddEffectEnhanceTemplate> WithEffects(int id, std::string_view effects, std::string_view moreFields = "") {
        // Puts all the effects into one group; a test that needs several groups calls Groups
        // itself.
        return Groups(id, Format(R"({{ "addEffects": [{0}] }})", effects), moreFields);
    }
    static std::shared_ptr<BaseEnhanceTemplate> Module(int id) { return EnhanceTemplateManager::instance()->CreateEnhanceInstance(id); }

    // From now on, the rule events of buffs and enhancements are added to the trace and passed to `onRuleEvent`.
    void HearRuleEvents() {
        static constexpr std::string_view names[] = {"PreAdd", "Added", "PreRemove", "Removed", "EnhanceAdded", "Replaced"};
        // The ids, the names and the rule files below are in the same order: 9004 is the fourth,
        // "Removed".
        for (int id = 9001; id <= 9006; ++id) Rules().RegisterAffixesEffect(AffixesEffectGameManager::CreateAffixesEffectByID(id));
        Visitor::EventCenter()->AddListener(AFFIXEEFFECT_TRIGGER, this, [this](AffixesEffectTriggerContext* context) {
            // Rule 9004 gives index 3, while 9011 gives 10 and is ignored, as are ids below 9001.
            const int index = context->Trigger->ID() - 9001;
            if (index < 0 || index >= std::ssize(names)) return;
            // The trace entry comes first, so whatever onRuleEvent adds appears after the event
            // that caused it.
            trace(names[index]);
            if (onRuleEvent) onRuleEvent(names[index]);
        });
    }
    std::function<void(std::string_view)> onRuleEvent;

    Trace trace;
    LogTrace log;
    Engine engine;
    Character* hero = nullptr;

private:
    // Declared after engine, so it is built later and destroyed earlier. The constructor body,
    // which adds its path, runs when both exist. HearRuleEvents registers the rules 9001 to 9006;
    // those from 9011 on are left for tests to register.
    ContentRoot content_{
        {"rules/9001-hears.json", R"({ "on": ["OnTotalPreAddBuff"], "do": [] })"},
        {"rules/9002-hears.json", R"({ "on": ["OnTotalAddBuff"], "do": [] })"},
        {"rules/9003-hears.json", R"({ "on": ["OnPreTotalRemoveBuff"], "do": [] })"},
        {"rules/9004-hears.json", R"({ "on": ["OnTotalRemoveBuff"], "do": [] })"},
        {"rules/9005-hears.json", R"({ "module": 101, "on": ["OnAddEnhance"], "do": [] })"},
        {"rules/9006-hears.json", R"({ "on": ["OnReplaceEnhance"], "do": [] })"},
        {"rules/9011-holds.json", R"({ "module": 101, "on": ["OnEnterShop"], "do": [],
            "variables": { "whole": 7, "number": 10.0, "wholes": [4, 9], "flag": false, "part": 2.9 } })"},
        {"rules/9012-once.json", R"({ "module": 101, "on": ["OnEnterShop"], "once": true, "do": [], "variables": { "whole": 1 } })"},
        {"rules/9013-sold.json", R"({ "module": 101, "on": ["OnSaleModule"], "do": [] })"},
        {"skeletons/dressed.json", R"({ "like": "neva", "skins": { "gala": {}, "other": {} } })"},
        {"templates/skills/probe.json",
         R"({ "ProbeEntity": { "validTrigger": "." }, "Collider": { "volume": true }, "BattleObjectTrigger": {} })"},
        {"templates/effects/still.json", R"({ "ParticleFX": {}, "Particles": { "loops": true } })"},
        {"templates/projectiles/aura.json", R"({
            "FollowTransProjectile": {}, "Collider": { "shape": "Sphere" }, "BattleObjectTrigger": {}, "DamageBattleComponent": {} })"},
        {"templates/creatures/sparring_partner.json", R"({ "include": "sigh", "SkillManager": {},
            "children": [ { "name": "Actions", "DivisionAction": {}, "ImpactAction": {} } ] })"},
        {"machines/keeper.json", R"({ "values": { "Open": 0 }, "states": { "Idle": {} } })"},
        {"templates/gained_shield.json", R"({ "ExtraHPSkillAbility": { "skillID": "Gained", "extraMaxHPRate": { "baseValue": 0 } } })"}};
};

}  // namespace tallivar
