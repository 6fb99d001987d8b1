#pragma once

#include "engine/core/Event.h"
#include "engine/core/time/Task.h"

namespace tallivar {

class RoomCreateForm;

// The component that prepares a loaded scene for playing: it creates the rooms and places the hero. Each level has one.
class ISceneMapInitter {
public:
    // Runs behind the loading view. When the task ends, the level is ready. Failures are thrown, and the task's result isn't used.
    virtual Task<bool> AsyncInit() = 0;
    // Places the hero and points the camera at him.
    virtual void InitForStart() = 0;
    virtual void BattleStartPreparer() = 0;
    // Runs after a run has loaded and before the hero enters.
    virtual Task<> Prologue() { return {}; }
    // Called when the level is left.
    virtual void Clear() = 0;

    // The level's rooms, by their index in the run
    virtual RoomCreateForm* CurrentRoom() const = 0;
    virtual int CurrentPos() const = 0;
    virtual void EnterRoom(RoomCreateForm* room) = 0;
    virtual void SwitchNextRoom(int index) = 0;

    Event<RoomCreateForm*> OnCreatedForm;  // passes the first room, once it has been created
    Event<RoomCreateForm*> OnEnterRoom;
    Event<RoomCreateForm*> OnExitRoom;

protected:
    ~ISceneMapInitter() = default;
};

}  // namespace tallivar
