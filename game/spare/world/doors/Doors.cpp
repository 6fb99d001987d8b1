/*
 * Brings a hero into a level through an entrance and out through an exit. DoorWalk does the
 * walking for both: it takes over a character by disabling its action manager, pushes it in each
 * step and gives control back at the end. An exit that is touched asks its level for the change
 * and stays `Exiting` until the hero has walked out. SetExitingOver then tells the listeners,
 * among them the level manager.
 */
#include "game/spare/world/doors/Doors.h"

#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "game/spare/world/doors/LevelInitter.h"
#include "game/ui/focus/FocusMarks.h"

namespace tallivar {

// ---- Walking

bool DoorWalk::Add(CharacterTotalController& total, float seconds) {
    MoveAction* move = total.actionManager ? total.actionManager->FindAction<MoveAction>() : nullptr;
    // Gives up before anything is changed, so a character that can't walk keeps its actions.
    if (!move) return false;
    total.GetObject().SetActive(true);
    // Each way out of the list must undo this, or the character could no longer act. Step and
    // ReleaseAll both do.
    total.actionManager->enable = false;
    forms_.push_back({total, move, seconds});
    return true;
}

void DoorWalk::Step(const SceneObject& heading, bool isTimed) {
    std::erase_if(forms_, [&](MoveForm& form) {
        if (!form.total) return true;
        // The time is tested before the push. With 0.05 seconds and steps of 0.02, the character
        // is pushed in three steps and released in the fourth.
        if (isTimed && form.time <= 0) {
            form.total->actionManager->enable = true;
            return true;
        }
        const Vec2 push(heading.Right().x, heading.Right().z);
        // A heading that points almost straight up or down leaves no direction on the ground, and
        // normalising a zero vector would give invalid numbers. The time runs on regardless.
        if (glm::length(push) > 0.0001f) form.move->PushAction(glm::normalize(push), Time::step);
        form.time -= Time::step;
        return false;
    });
}

void DoorWalk::ReleaseAll() {
    for (const MoveForm& form : std::exchange(forms_, {})) {
        if (form.total) form.total->actionManager->enable = true;
    }
}

// ---- Entries

void DoorEnterBase::Describe(Fields<DoorEnterBase>& f) {
    f("delay", &DoorEnterBase::delay);
    f("doorKey", &DoorEnterBase::doorKey);
    f("enterPoint", &DoorEnterBase::enterPoint);
}

float DoorEnterBase::EnterAction(CharacterTotalController& hero) {
    hero.GetObject().SetPosition(enterPoint->Position());
    hero.GetObject().SetActive(true);
    return delay;
}

class DoorEnterNormal final : public DoorEnterBase {};
REGISTER(DoorEnterNormal);

class DoorEnterAnim final : public DoorEnterBase {
    float EnterAction(CharacterTotalController& hero) override {
        // The base places and activates the hero first, so that the animator is used on an active
        // object.
        DoorEnterBase::EnterAction(hero);
        hero.skeletonAnimator->Rest();
        SetAnimFlip(hero.skeletonAnimator->GetObject(), *hero.Motor(), enterPoint->Right());
        return delay;
    }
};
REGISTER(DoorEnterAnim);

class DoorEnterMove final : public DoorEnterBase {
public:
    static void Describe(Fields<DoorEnterMove>& f) {
        f.Base<DoorEnterBase>();
        f("moveTime", &DoorEnterMove::moveTime);
        f("targetDir", &DoorEnterMove::targetDir);
    }

    float moveTime = 1;
    Ref<SceneObject> targetDir;

    float EnterAction(CharacterTotalController& hero) override {
        DoorEnterBase::EnterAction(hero);
        // A hero that can't walk gets 1 second instead of `delay` before the exits work.
        return walk_.Add(hero, moveTime) ? delay : 1;
    }

    void OnStep() override { walk_.Step(*targetDir, true); }
    // Otherwise a hero who is still walking when the entrance is disabled would be left without
    // actions.
    void OnDisabled() override { walk_.ReleaseAll(); }

private:
    DoorWalk walk_;
};
REGISTER(DoorEnterMove);

// ---- Exits

void DoorExitBase::Describe(Fields<DoorExitBase>& f) {
    f("loadType", &DoorExitBase::loadType);
    f("level", &DoorExitBase::level);
    f("doorKey", &DoorExitBase::doorKey);
    f("IsUse", &DoorExitBase::IsUse);
    f.Operation("SetExitingOver", &DoorExitBase::SetExitingOver);
}

// Returns whether this door can be used. The first door that is touched sets the level's key.
bool DoorExitBase::SetExitDoorKeyKey() const {
    if (doorKey.empty() || !LevelIniter) return false;
    // The first key stays for good. Once "A" is stored, a door with the key "B" gets false below
    // and can't change the level.
    if (LevelIniter->exitDoorKey.empty()) LevelIniter->exitDoorKey = doorKey;
    return LevelIniter->exitDoorKey == doorKey;
}

void DoorExitBase::ExitStart(Collider& collider) {
    auto* hero = collider.Get<CharacterTotalController>();
    if (!hero || Exiting) return;

    if (SetExitDoorKeyKey()) {
        LevelIniter->GotoNextLevel(*this, loadType == "PosFade" || loadType == "0" ? LoadType::PosFade : LoadType::Dark);
    } else if (IsUse) {
        // A door that can't change the level only reports the touch. A listener may set `Exiting`
        // during the event, and then the hero walks out as usual.
        exitingStart.Raise(*this);
    }
    // Without `Exiting`, the door would neither move the hero nor enable the hero's actions again.
    if (Exiting) CharacterExit(*hero);
}

void DoorExitBase::SetExitingOver() {
    // Must be cleared before the event, because CheckToFadeChange listens to it and does nothing
    // while the door is `Exiting`.
    Exiting = false;
    exitingOver.Raise();
}

class DoorExitMove final : public DoorExitBase {
public:
    static void Describe(Fields<DoorExitMove>& f) {
        f.Base<DoorExitBase>();
        f("setTimeMove", &DoorExitMove::setTimeMove);
        f("moveTime", &DoorExitMove::moveTime);
        f("targetDir", &DoorExitMove::targetDir);
    }

    bool setTimeMove = true;  // if false, the hero walks until `SetExitingOver`
    float moveTime = 1;
    Ref<SceneObject> targetDir;

    void SetExitingOver() override {
        walk_.ReleaseAll();
        DoorExitBase::SetExitingOver();
    }

    void OnStep() override {
        if (!Exiting) return;
        walk_.Step(*targetDir, setTimeMove);
        // If the hero couldn't be added to the walk, the list is empty and the exit ends in the
        // next step, so the level change doesn't wait forever.
        if (walk_.IsOver()) SetExitingOver();
    }

private:
    void CharacterExit(CharacterTotalController& hero) override {
        SkillStateBehaviour::OnSkillInterrupts(hero);
        walk_.Add(hero, moveTime);
    }

    DoorWalk walk_;
};
REGISTER(DoorExitMove);

}  // namespace tallivar
