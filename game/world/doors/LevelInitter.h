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

// How one level gives way to the next: by a cross-fade, or in the dark.
enum class LoadType { PosFade, Dark };

// A level that is linked to others by doors. There is one in each such scene.
class LevelInitter final : public Component {
public:
    static void Describe(Fields<LevelInitter>& f);

    Ref<VirtualCamera> virtualCamera;
    Ref<SceneObject> sceneObj, characterObj;  // the roots of its scenery and of its characters
    Ref<DoorEnterBase> initialEnter;
    std::vector<Ref<DoorEnterBase>> enterList;
    std::vector<Ref<DoorExitBase>> exitList;
    std::vector<Ref<SceneFadeBase>> fades;

    // Arriving, in this order. `InitForStart` chooses the entry, and answers how far the camera has jumped
    void InitForWait() const;
    Vec3 InitForStart(std::string_view doorKey);
    void LevelStart();

    // Fading. The answer is how long it takes
    float Fade(bool in);
    void FadeIn(float delay);
    bool IsFadeOver() const { return fadeOver_; }
    Event<> OnFadeOver;

    // Leaving. Only the first exit counts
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
