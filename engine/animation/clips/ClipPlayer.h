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

// A clip as one player holds it.
class ClipState : public Object {
public:
    ClipState(std::string name, AssetRef<Clip> clip) : name_(std::move(name)), clip_(std::move(clip)) {}

    const std::string& Name() const { return name_; }
    const AssetRef<Clip>& GetClip() const { return clip_; }
    float Length() const;
    bool IsPlaying() const { return playing_; }

    // Seconds played; 0 after the end and after a stop. Written before Play, it says where that starts.
    float Time() const { return static_cast<float>(time_); }
    void SetTime(float seconds) { time_ = seconds; }

    float speed = 1;  // Below 0 it runs down, without events, and stops at 0.

private:
    friend class ClipPlayer;

    void Stop();

    std::string name_;
    AssetRef<Clip> clip_;
    std::shared_ptr<BoundClip> bound_;  // Showing it holds it too: what it switches on may play the clip anew.
    double time_ = 0;
    double told_ = EventWalk::beforeStart;
    int steerings_ = 0;
    bool playing_ = false;
};

enum class ClipPlayMode { StopSameLayer, StopAll };

// Plays clips on whatever lies below its object, on scaled time.
//
// The first frame shows time 0. A frame that jumps past the end still writes the last values, then tells the events. After the end, and
// after Stop, values stay as they are: so Play, Sample and Stop in a row bring back the first pose. Switching it off stops all clips.
class ClipPlayer : public Component, public SelfChecking {
public:
    // Its clips: those of the field, under their own names, and those added later. Adding under a name again replaces the clip.
    ClipState& AddClip(const AssetRef<Clip>& clip, std::string_view name = {});
    ClipState* State(std::string_view name);
    const std::vector<std::unique_ptr<ClipState>>& States() const { return states_; }
    std::vector<AssetRef<Clip>> Clips() const;
    void SetClips(const std::vector<AssetRef<Clip>>& clips);

    // A clip that is playing starts again. An unknown name is logged once and gives false; the empty one stands for the first clip.
    bool Play(std::string_view name = {}, ClipPlayMode mode = ClipPlayMode::StopSameLayer);
    void Stop(std::string_view name);
    void Stop();
    bool IsPlaying() const;
    bool autoPlay = false;  // Plays the first clip whenever it is enabled.

    // Writes the values of what is playing now, instead of later in the frame.
    void Sample();
    // The engine calls this once a frame.
    void Update(float seconds);

    // Each event also calls the operation of its name, if a component on this object has one.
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
