/*
 * Starts a run, feeds the hero input through a scripted gamepad and steps the app in frames of
 * fixed length, so that tests can check timing to the frame. A derived test hands its files to the
 * constructor and calls BeginWith before it uses the hero or `middle`. From then on, creatures and
 * the hero are placed relative to `middle`, and the remaining helpers drive or read their actions,
 * animator and hit volumes.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Assets.h"
#include "engine/core/time/Time.h"
#include "engine/input/ScriptPad.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/common/geometry/Ground.h"
#include "tests/screens/run/RunTest.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {

// A run without enemies, with a hero who is controlled by a gamepad and doesn't shoot until a test allows it.
class ActionTest : public RunTest {
protected:
    using Character = CharacterTotalController;

    // `files` are the machines and templates of the test.
    explicit ActionTest(std::initializer_list<std::pair<std::string, std::string>> files = {}) : content_(files) {
        // The files must be registered before a test loads a machine or template from them by
        // name.
        The<Assets>().AddRoot(content_.Path());
    }

    void BeginWith(std::string_view hero = "neva 101") {
        Begin(Format("{0} 1 calm", hero));
        The<ScriptPad>().PlugIn();
        // Needs the hero, so it can't come before Begin.
        AllowShots(false);
        Hero().dodgeManager->ValueManager.GrantCharges(2);
        // Lets the hero settle for a second before his position becomes the origin for Put.
        app.Run(1);
        middle = Hero().Position();
    }

    // The manager's switch is a ban on shooting, hence the negation.
    static void AllowShots(bool allow) { Hero().castProjectileManager->SwitchCantAutoAttack(!allow); }
    static void Stick(Vec2 push) { The<ScriptPad>().Push(PadStick::LeftStick, push); }
    // Holds the button for exactly one frame, and the game sees the release with the next step.
    void Tap(PadControl button) {
        The<ScriptPad>().Set(button, true);
        Frames(1);
        The<ScriptPad>().Set(button, false);
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) app.Step(1.0 / framesASecond);
    }
    // Rounds to whole frames: at 60 frames a second, 0.25 s are 15 frames and 0.11 s, or 6.6
    // frames, become 7.
    void Pass(float seconds) { Frames(RoundToInt(seconds * static_cast<float>(framesASecond))); }

    // Spawns a creature without AI, and waits until it has appeared.
    Character& Puppet(std::string_view creature, float x, float z) {
        Character& puppet = Spawn(creature, x, z);
        // The AI goes before time passes, so the creature can't act while it appears.
        puppet.SimpleAI = nullptr;
        puppet.AIController = nullptr;
        Pass(0.6f);
        // Sets the place again, in case the creature was moved while it appeared.
        Put(puppet, x, z);
        return puppet;
    }
    // Moves at once, without walking, and always to the height of `middle`.
    void Put(Character& who, float x, float z) const { who.GetObject().SetPosition(middle + Vec3(x, 0, z)); }
    static void MakeTough(Character& who) {
        who.status->GetStatusByType(CharacterStatusType::maxHP)->SetBaseValue(9000);
        // The health is filled after the maximum has been raised, and to the resulting maximum
        // instead of the base value.
        who.status->SetHP(who.status->MaxHP());
    }
    static void UseMachine(Character& who, std::string_view name) {
        who.Animator()->SetController(The<Assets>().Load<MachinePlan>(name));
        who.Animator()->Play("idle");
        // An update of zero seconds lets the switch to idle take effect without passing time.
        who.Animator()->Update(0);
    }

    template <class T>
    static T& Action(const Character& who = Hero()) {
        // The character must have this action; add a missing one with AddAction first.
        return *Ref(who.actionManager->FindAction<T>());
    }
    template <class T>
    static T& AddAction(Character& who) {
        T& action = who.actionManager->GetObject().Add<T>();
        // Runs the manager's Init again with the new action in place, so that it takes part like
        // the others.
        who.actionManager->Init(who);
        return action;
    }

    static bool IsIn(std::string_view state, const Character& who = Hero(), int layer = 0) {
        return who.Animator()->Main(layer).IsNamed(state);
    }
    // Looks at the first body volume, which must exist. Its trigger is off while the character
    // can't be hit.
    static bool CanBeHit(const Character& who = Hero()) { return who.battleObjectManager->bodyList.front().battleTrigger->Enabled(); }
    static bool HasOpenVolume(const Character& who) {
        return std::ranges::any_of(who.battleObjectManager->attacklist, [](const auto& volume) { return volume.battleTrigger->Enabled(); });
    }
    static int Charges() { return Hero().dodgeManager->ValueManager.CurrentCharges(); }
    // Ignores height, so uneven ground or a small hop doesn't count as a way.
    static float WayFrom(Vec3 start, const Character& who = Hero()) { return glm::length(RemoveY(who.Position() - start)); }

    static constexpr PadControl dodgeButton = PadControl::Action1, specialButton = PadControl::Action3;
    int framesASecond = 60;
    // Holds no useful place until BeginWith has set it.
    Vec3 middle;

private:
    ContentRoot content_;
};

}  // namespace tallivar
