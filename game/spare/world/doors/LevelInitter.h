#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Routine.h"

namespace tallivar {

class DoorEnterBase;
class DoorExitBase;
class SceneFadeBase;
class SceneObject;
class VirtualCamera;

// The transition between two levels: a cross-fade or a dark screen.
enum class LoadType { PosFade, Dark };

// A level that is connected to others by doors. Each such scene has one.
class LevelInitter final : public Component {
public:
    static void Describe(Fields<LevelInitter>& f);

    Ref<VirtualCamera> virtualCamera;
    Ref<SceneObject> sceneObj, characterObj;  // the roots of the scenery and of the characters
    Ref<DoorEnterBase> initialEnter;
    std::vector<Ref<DoorEnterBase>> enterList;
    std::vector<Ref<DoorExitBase>> exitList;
    std::vector<Ref<SceneFadeBase>> fades;

    // Arriving in the level. Called in this order; `InitForStart` chooses the entrance and returns how far the camera has jumped
    void InitForWait() const;
    Vec3 InitForStart(std::string_view doorKey);
    void LevelStart();

    // Fading the level's scenery in and out. `Fade` returns the duration in seconds
    float Fade(bool in);
    void FadeIn(float delay);
    bool IsFadeOver() const { return fadeOver_; }
    Event<> OnFadeOver;

    // Leaving. `exitDoorKey` is the key of the first exit that a character has touched. The other exits are ignored from then on
    std::string exitDoorKey;
    void GotoNextLevel(DoorExitBase& door, LoadType type);
    DoorExitBase* ExitDoor() const { return exitDoor_.Get(); }

private:
    void FadeInNow();
    void OverFade();
    void LevelStartInit();

    Ref<DoorEnterBase> currentEnter_;
    Ref<DoorExitBase> exitDoor_;
    bool fadeOver_ = true;
};

}  // namespace tallivar
