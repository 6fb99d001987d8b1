#pragma once

#include <string_view>
#include <vector>

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/assets/SelfChecking.h"
#include "game/presentation/clips/NumberedPlayer.h"

namespace tallivar {

// A numbered list of clips for objects in the world, which slow down and freeze together with them. It adds a `ClipPlayer` to its object.
// Index, state and speed are up to date as soon as `Play` returns.
class AnimationController : public NumberedPlayer, public SelfChecking {
public:
    std::vector<AssetRef<Clip>> clips;
    bool HasClip(int index) const { return index >= 0 && index < std::ssize(clips) && clips[index]; }

    // Play a clip by its index in `clips`, which counts from 0. If there is no clip with this index, nothing changes. Without an index, the
    // second clip is played
    void Play(int index, ClipPlayMode mode = ClipPlayMode::StopAll);
    void Play(int index, std::function<void()> onOver);
    void Play(ClipPlayMode mode) { Play(1, mode); }
    void Stop(int index);
    // Restores the pose in which a clip starts, after it was broken off or has ended in another one. Does nothing if there is no such clip.
    void RestoreStart(int index);
    // Plays a clip that isn't in the list. Index and speed stay the same.
    void Play(std::string_view clipName, ClipPlayMode mode) { Anim().Play(clipName, mode); }

    ClipPlayer& Anim();
    // The state of the clip that was last played by its index, or null if none was.
    ClipState* CurrentState() const { return currentState_.Get(); }

    // Raises `onPlayOver`, but only in the next frame. Called by clips whose listeners deactivate this object.
    void DisableAction();

    TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    void OnCreated() override;
    void OnEnabled() override;
    void Check(std::vector<std::string>& faults) const override;
    static void Describe(Fields<AnimationController>& f);

private:
    bool Choose(int index);
    void PlayNumber(int index) { Play(index); }
    void PlayAutomatically() override { Play(0); }
    void ApplySpeed() override;

    Ref<ClipPlayer> anim_;
    Ref<ClipState> currentState_;
};

// An `AnimationController` for the interface, which keeps moving while the run is paused or slowed down. Windows that pause the run must
// use this one, otherwise their opening animation would never end.
class UIAnimationController : public AnimationController {
public:
    TimeScaleTag Tag() const override { return TimeScaleTag::UI; }
};

}  // namespace tallivar
