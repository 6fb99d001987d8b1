#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/KeyedEvent.h"
#include "engine/assets/SelfChecking.h"
#include "engine/core/Event.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class BoundClip;
class Clip;

// A clip that a ClipPlayer can play, and how far it has been played.
class ClipState : public Object {
public:
    ClipState(std::string name, AssetRef<Clip> clip) : name_(std::move(name)), clip_(std::move(clip)) {}

    const std::string& Name() const { return name_; }
    const AssetRef<Clip>& GetClip() const { return clip_; }
    float Length() const;
    bool IsPlaying() const { return playing_; }

    // The playing time in seconds. It is 0 after the end and after Stop. Set it before Play to start there.
    float Time() const { return static_cast<float>(time_); }
    void SetTime(float seconds) { time_ = seconds; }

    float speed = 1;  // if negative, the clip plays backwards without events, and stops at 0

private:
    friend class ClipPlayer;

    void Stop();

    std::string name_;
    AssetRef<Clip> clip_;
    // Shared, because the clip may activate objects that restart it while its values are being written.
    std::shared_ptr<BoundClip> bound_;
    double time_ = 0;
    double told_ = EventWalk::beforeStart;
    int steerings_ = 0;
    bool playing_ = false;
};

enum class ClipPlayMode { StopSameLayer, StopAll };

// Plays clips that animate the objects below its own, on scaled time.
//
// The first frame shows time 0. A frame that jumps beyond the end writes the last values first and then raises the events. After the end,
// and after Stop, the values stay as they are, so calling Play, Sample and Stop restores the first pose. Disabling the component stops all
// clips.
class ClipPlayer : public Component, public SelfChecking {
public:
    // The clips that can be played: those from the template, under their own names, and those that were added later. If a clip is added
    // under an existing name, it replaces the old one.
    ClipState& AddClip(const AssetRef<Clip>& clip, std::string_view name = {});
    ClipState* State(std::string_view name);
    const std::vector<std::unique_ptr<ClipState>>& States() const { return states_; }
    std::vector<AssetRef<Clip>> Clips() const;
    void SetClips(const std::vector<AssetRef<Clip>>& clips);

    // Plays a clip from its start, even if it is already playing. The empty name stands for the first clip. An unknown name is logged once,
    // and Play returns false.
    bool Play(std::string_view name = {}, ClipPlayMode mode = ClipPlayMode::StopSameLayer);
    void Stop(std::string_view name);
    void Stop();
    bool IsPlaying() const;
    bool autoPlay = false;  // plays the first clip whenever the component is enabled

    // Sets the animated values to those of the current time at once, instead of later in the frame.
    void Sample();
    // Advances all clips that are playing. Called by the engine once a frame.
    void Update(float seconds);

    // Raised for each event of the playing clips. The function with the event's name is also called on this object's components.
    Event<const KeyedEvent&> onEvent;

    void OnEnabled() override;
    void OnDisabled() override;
    void Check(std::vector<std::string>& faults) const override;
    static void Describe(Fields<ClipPlayer>& f);

private:
    void PlayNamed(std::string_view name) { Play(name, ClipPlayMode::StopAll); }
    void Advance(ClipState& state, float seconds);

    std::vector<std::unique_ptr<ClipState>> states_;
};

}  // namespace tallivar
