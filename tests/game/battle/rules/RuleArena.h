#pragma once

#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DealDamage.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "tests/game/battle/rules/TestWords.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

// A quiet run in which the hero doesn't attack. Tests can write their own rules.
class RuleArena : public RunTest {
protected:
    using Character = CharacterTotalController;
    using Context = AffixesEffectTriggerContext;
    using On = AffixesEffectTriggerType;
    using Stat = CharacterStatusType;
    using Texts = std::vector<std::string>;

    static constexpr float targetHealth = 10000;

    RuleArena() { BeginQuietly(); }

    void BeginQuietly() {
        Begin();
        Hero().castProjectileManager->OpenCantAutoAttack();
        SetStat(Hero(), Stat::critRate, -2);  // her agility adds 2
        SetStat(Hero(), Stat::dodgeRate, 0);
    }

    // Creates an enemy that stands still, isn't pushed, and has so much health that it survives the test.
    Character& Target(float x, float z = 0) {
        Character& target = Spawn("sigh", x, z);
        target.SimpleAI = nullptr;
        target.AIController = nullptr;
        target.battleObjectManager->bodyList[0].beDamaged->pushShare = 0;
        SetStat(target, Stat::maxHP, targetHealth);
        target.status->SetHP(targetHealth);
        return target;
    }
    static float Lost(const Character& target) { return targetHealth - target.status->HP(); }

    static float StatOf(const Character& who, Stat stat) { return who.status->FinalValue(stat); }
    static void SetStat(Character& who, Stat stat, float value) { who.status->GetStatusByType(stat)->SetBaseValue(value); }

    // Deals a single plain hit.
    static void Hit(Character& attacker, Character& target, float damage) {
        DealDamage(directDamageID, *attacker.battleObjectManager->attacklist[0].battleTrigger, target, damage);
    }

    // Reads a rule's file, and returns its id. The ids start at 900001.
    int Write(std::string_view file) { return AffixesEffectDataManager::instance()->AddTrigger(++lastId_, Json::Parse(file)).ID; }
    static Context* Attach(int id, Character& unit = Hero()) {
        unit.affixesManager->AddAffixesEffect(id);
        Context* context = unit.affixesManager->CurrentAffixesEffectList().back();
        context->SetFromTotal(unit);
        return context;
    }
    // Attaches a rule for an event that the game never raises. `members` are the further members of its file.
    Context* Listen(std::string_view members) { return Attach(Write(Format(R"({{ "on": ["OnTakeRewardItem"], {0} }})", members))); }
    static Texts Fire(const Ref<Character>& about = {}) {
        RaiseAffixEvent(On::OnTakeRewardItem, about);
        return Said();
    }
    static Texts Said() { return std::exchange(The<RuleProbe>().said, {}); }

    // Runs these actions once, in a rule of the hero and for an event about the given unit. Returns what they say.
    Texts Do(std::string_view actions, const Ref<Character>& about = {}, std::string_view variables = "{}") {
        const int id = Listen(Format(R"("variables": {0}, "do": [{1}])", variables, actions))->Trigger->ID();
        const Texts said = Fire(about);
        Hero().affixesManager->RemoveAffixesEffect(id);
        return said;
    }

    // Returns the only error in the log, and removes it so that the test doesn't fail because of it.
    std::string TakeError() {
        const Texts errors = std::exchange(log.errors, {});
        return errors.size() == 1 ? errors[0] : testing::PrintToString(errors.size()) + " errors";
    }

    static AffixesEffectGameManager& Dispatcher() { return *AffixesEffectGameManager::Instance(); }

private:
    int lastId_ = 900000;
};

}  // namespace tallivar
