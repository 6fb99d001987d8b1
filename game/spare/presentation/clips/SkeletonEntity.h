#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/animation/KeyedEvent.h"
#include "engine/core/Event.h"
#include "engine/render/Visual.h"

namespace tallivar {

struct FigureSkin;
class Skeleton;
class TrackedPuppet;
class TrackEntry;
class Tracks;

// Controls a figure with its own tracks: a `Figure` in the world or a `FigureImage` in the interface. Its listeners are kept when the
// figure is rebuilt. Without a figure, or after that was destroyed, it does nothing and returns empty values.
class SkeletonEntity : public Object {
public:
    using Callback = std::function<void()>;
    static constexpr int framesASecond = 30;

    // Uses the figure on the component's object. Logs an error if there is none.
    explicit SkeletonEntity(Component* beside);
    TrackedPuppet* GetFigure() const { return figure_.Get(); }
    // Sets the figure that is controlled. Listeners are kept for the new figure; callbacks of the tracks are dropped.
    void SetFigure(TrackedPuppet* figure);

    // Playing. An empty name clears the track. The callback runs at each end of the animation, until the track gets another callback
    void PlayAnimation(std::string_view animName, bool isLoop, Callback complete = {});
    TrackEntry* SetAnimation(int trackIndex, std::string_view animName, bool isLoop, Callback complete = {});
    TrackEntry* AddAnimation(int trackIndex, std::string_view animName, bool isLoop, float delay);
    TrackEntry* GetAnimation(int trackIndex) const;
    void ClearTrack(int trackIndex);
    void ClearTracks();

    // Callbacks for the ends of animations, one for each track
    void SetAnimOnComplete(int trackIndex, std::string_view animName, Callback complete);
    // Calls a track's callback now, without waiting for the end of the animation. Does nothing if the track has none.
    void ExcuteEvent(int trackIndex) const;
    void CleanCompleteListener(int trackIndex) { completeHandles_.erase(trackIndex); }
    void CleanEventListeners() { completeHandles_.clear(); }

    // Events of all tracks. If a track has a callback, only the end of the animation that it was set for is reported
    Event<TrackEntry&> onComplete;
    Event<const KeyedEvent&> onEvent;

    // Blending time in seconds
    float DefaultMix() const;
    void SetDefaultMix(float duration);
    void SetMix(std::string_view fromName, std::string_view toName, float duration);
    void ClearTrackMix(int trackIndex);

    // The animation on track 0, and its progress
    std::string_view AnimationName() const;
    float TotalTime() const;
    float CurrentTime() const;
    int TotalFrame() const { return static_cast<int>(TotalTime() * framesASecond); }
    int CurrentFrame() const { return static_cast<int>(CurrentTime() * framesASecond); }

    // Playback of all tracks. Stopping sets the time scale to 0, and the other functions don't restore it
    void GotoAndPlayTime(float time);
    void GotoAndPlayFrame(int frame) { GotoAndPlayTime(static_cast<float>(frame) / framesASecond); }
    void GotoAndPlayPercent(float percent) { GotoAndPlayTime(Clamp01(percent) * TotalTime()); }
    void GotoAndStopTime(float time);
    void GotoAndStopFrame(int frame) { GotoAndStopTime(static_cast<float>(frame) / framesASecond); }
    void GotoAndStopPercent(float percent) { GotoAndStopTime(Clamp01(percent) * TotalTime()); }
    static TrackEntry* GotoTime(TrackEntry* entry, float time, bool skipEvents, bool stop);
    float TimeScale() const;
    void SetTimeScale(float scale);

    // Skins. One that was set by name is also restored after a reset
    std::string_view CurrentSkin() const;
    bool HasSkin(std::string_view skinName) const;
    void ChangeSkin(std::string_view skinName);
    void SetSkin(const FigureSkin& skin);

    // Reset the figure to its rest pose: all of it, only the bones, or only the shown drawings
    void SetToSetupPose();
    void SetBonesToSetupPose();
    void SetSlotsToSetupPose();

    // Rebuilds the figure, optionally with another skeleton.
    void Reset(const AssetRef<Skeleton>& asset = {});
    // Plays a frame and builds the mesh at once.
    void UpdateImmediately();
    // Sets the layer and order of a figure in the world. Figures in the interface ignore this.
    void UpdateSorting(std::optional<DrawLayer> layer, std::optional<int> order = {});

private:
    struct TrackParam {
        std::string animName;
        Callback completeHandle;
    };

    Tracks* GetTracks() const;
    void Listen();
    void TellComplete(TrackEntry& entry);
    void TellEvent(TrackEntry&, const KeyedEvent& event) { onEvent.Raise(event); }

    Ref<TrackedPuppet> figure_;
    std::map<int, TrackParam> completeHandles_;
};

}  // namespace tallivar
