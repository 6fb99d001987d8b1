#pragma once

#include "engine/core/Event.h"
#include "engine/core/time/Task.h"

namespace tallivar {

class RoomCreateForm;

// The component that turns a loaded scene into a place to play in: it builds the rooms and sets the hero down. Each level has one.
class ISceneMapInitter {
public:
    // Runs behind the loading view; the level stands when it has ended.
    virtual Task<bool> AsyncInit() = 0;
    // Sets the hero down, and the camera on him.
    virtual void InitForStart() = 0;
    virtual void BattleStartPreparer() = 0;
    // What is shown between the loading of a run and the hero's entrance.
    virtual Task<> Prologue() { return {}; }
    // The level is being left.
    virtual void Clear() = 0;

    // Its rooms, by their place in the run
    virtual RoomCreateForm* CurrentRoom() const = 0;
    virtual int CurrentPos() const = 0;
    virtual void EnterRoom(RoomCreateForm* room) = 0;
    virtual void SwitchNextRoom(int index) = 0;

    Event<RoomCreateForm*> OnCreatedForm;  // the first room
    Event<RoomCreateForm*> OnEnterRoom;
    Event<RoomCreateForm*> OnExitRoom;

protected:
    ~ISceneMapInitter() = default;
};

}  // namespace tallivar
