#pragma once

#include <string_view>
#include <vector>

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/assets/SelfChecking.h"
#include "game/presentation/clips/NumberedPlayer.h"

namespace tallivar {

// A numbered list of clips for the things of the world: it slows down and freezes with them. It brings its own `ClipPlayer`.
// Index, state and speed are right as soon as `Play` returns.
class AnimationController : public NumberedPlayer, public SelfChecking {
public:
    std::vector<AssetRef<Clip>> clips;
    bool HasClip(int index) const { return index >= 0 && index < std::ssize(clips) && clips[index]; }

    // A number without a clip changes nothing. Given only a mode, it plays clip 1
    void Play(int index, ClipPlayMode mode = ClipPlayMode::StopAll);
    void Play(int index, std::function<void()> onOver);
    void Play(ClipPlayMode mode) { Play(1, mode); }
    void Stop(int index);
    // Past the list: index and speed stay as they are.
    void Play(std::string_view clipName, ClipPlayMode mode) { Anim().Play(clipName, mode); }

    ClipPlayer& Anim();
    // Null until a clip has been chosen.
    ClipState* CurrentState() const { return currentState_.Get(); }

    // Raises `onPlayOver` in the next frame: for a clip whose listeners switch its own object off.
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

// The same for the interface, which goes on while the run is paused or slowed. A pausing window needs this one, or it never opens.
class UIAnimationController : public AnimationController {
public:
    TimeScaleTag Tag() const override { return TimeScaleTag::UI; }
};

}  // namespace tallivar
