#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "engine/physics/Touch.h"

namespace tallivar {

class CharacterTotalController;
class Collider;
class LevelInitter;
class MoveAction;
class SceneObject;

// Walks characters through a door by pushing their own move action, as a stick would. Meanwhile neither the player nor an AI controls them.
class DoorWalk {
public:
    // Starts to walk a character. It walks for `seconds` if `Step` is called with `isTimed`, otherwise until `ReleaseAll`. Returns false
    // for one that can't walk.
    bool Add(CharacterTotalController& total, float seconds);
    // Called in each physics step. Moves the added characters along the right axis of `heading`. With `isTimed`, those whose seconds are
    // over are released.
    void Step(const SceneObject& heading, bool isTimed);
    void ReleaseAll();
    bool IsOver() const { return forms_.empty(); }

private:
    struct MoveForm {
        Ref<CharacterTotalController> total;
        Ref<MoveAction> move;
        float time = 0;
    };
    std::vector<MoveForm> forms_;
};

// An entrance, where the hero is placed in a level. Its kinds, for templates: DoorEnterNormal, DoorEnterAnim and DoorEnterMove.
class DoorEnterBase : public Component {
public:
    static void Describe(Fields<DoorEnterBase>& f);

    float delay = 1;
    std::string doorKey;  // the doorKey of the exit in the previous level that leads here
    Ref<SceneObject> enterPoint;

    // Places the hero at the entrance and makes the hero appear. Returns the seconds until the level's exits work.
    virtual float EnterAction(CharacterTotalController& hero);
};

// An exit. It starts the change to its level when a character touches the collider on its object. Its kind, for templates: DoorExitMove.
class DoorExitBase : public Component, public TouchListener {
public:
    static void Describe(Fields<DoorExitBase>& f);

    std::string loadType;  // the transition to the next level, a LoadType: "PosFade" or "0" for a cross-fade, otherwise a dark screen
    std::string level, doorKey;
    Ref<LevelInitter> LevelIniter;  // the level of this exit, which loads the next one; null until the hero has entered the level
    bool IsUse = false, Exiting = false;

    Event<DoorExitBase&> exitingStart;
    Event<> exitingOver;

    void ExitStart(Collider& collider);
    virtual void SetExitingOver();

    void OnTouch(const ColliderTouch& touch) override {
        if (touch.phase == TouchPhase::Begins) ExitStart(touch.other);
    }

protected:
    virtual void CharacterExit(CharacterTotalController& hero) = 0;

private:
    bool SetExitDoorKeyKey() const;
};

}  // namespace tallivar
