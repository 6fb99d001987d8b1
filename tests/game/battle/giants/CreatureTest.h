#pragma once

#include "engine/core/Random.h"
#include "game/Framework/boot/Visitor.h"
#include "game/assets/AssetPool.h"
#include "game/battle/actions/buttons/AttackAction.h"
#include "game/battle/actions/buttons/SkillAction.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/world/loaders/SkillEntityLoadManager.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "game/world/scenes/ISceneMapInitter.h"
#include "tests/game/battle/actions/ActionTest.h"
#include "tests/screens/run/pilot/Glance.h"

namespace tallivar {

// Creatures of the game against a hero with 9000 health who gains no levels.
class CreatureTest : public ActionTest {
protected:
    void BeginWith(std::string_view hero) {
        ActionTest::BeginWith(hero);
        MakeTough(Hero());
        Hero().status->ExpExtraAddRate.SetBaseValue(0);
        Visitor::TallivarSetting()->moleAppearNeedCount = 1000;  // No thief comes for what the dead leave on the floor.
    }

    // The rooms of a run are numbered from 0.
    void EnterRoom(int index) {
        if (index == VSBattleManager::currentRoom()->Pos()) return;
        VSBattleManager::sceneMapInitter()->SwitchNextRoom(index);
        const auto isThere = [&] { return VSBattleManager::currentRoom() && VSBattleManager::currentRoom()->Pos() == index; };
        EXPECT_TRUE(RunUntil(isThere, 20));
        Pass(1);
        middle = Hero().Position();
    }

    // Spawns a creature whose AI is off, and skips its entrance. Also removes the buff that protects the hero while a new boss is shown.
    Character& Stilled(std::string_view creature) {
        Character& stilled = Spawn(creature, 0, -6);
        stilled.AIController->Disable = true;
        stilled.Animator()->Play("idle");
        Frames(2);
        constexpr int lookingOn = 27;
        Hero().buffManager->RemoveAllBuff(lookingOn);
        return stilled;
    }
    // Presses the button of a skill, or that of the normal attack if the id is empty.
    void Press(const Character& creature, std::string_view skillID) {
        ButtonAction* button =
            creature.actionManager->FindAction<SkillAction>([&](const SkillAction& each) { return each.skillID == skillID; });
        (skillID.empty() ? Action<AttackAction>(creature) : *Ref(button)).Down(0);
        Frames(1);
    }

    // Removes all creatures, their skill entities and their warnings.
    void ClearFloor() {
        for (const Loan<Character>& creature : std::vector(Session().Total->totalList)) {
            if (!creature || creature->IsDead()) continue;
            SkillStateBehaviour::OnSkillInterrupts(*creature);
            if (!creature->IsDead()) creature->Despawn();
        }
        for (const auto& pool : SkillEntityLoadManager::instance()->AssetCache()) {
            for (const auto& object : std::vector(pool->ActiveObjects().begin(), pool->ActiveObjects().end()))
                object->Need<SkillEntityBase>().RecoverAsset();
        }
        Pass(0.6f);
        EXPECT_TRUE(RunUntil(IsFloorSafe, 3));
    }
    static bool IsFloorSafe() {
        const Glance glance = TakeGlance();
        return glance.warnings.empty() && glance.shots.empty();
    }

    static float Health() { return Hero().status->HP(); }
};

}  // namespace tallivar
