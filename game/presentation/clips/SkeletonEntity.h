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

// Controls one figure that plays on its own tracks, be it a `Figure` in the world or a `FigureImage` in the interface. Its listeners
// outlast a reload of the figure. Without a figure, or once that is gone, it does nothing and answers nothing.
class SkeletonEntity : public Object {
public:
    using Callback = std::function<void()>;
    static constexpr int framesASecond = 30;

    // For the figure on that component's object. If there is none, that is logged.
    explicit SkeletonEntity(Component* beside);
    TrackedPuppet* GetFigure() const { return figure_.Get(); }
    // Its listeners come along to the new figure; the callbacks of the tracks are dropped.
    void SetFigure(TrackedPuppet* figure);

    // Playing; the empty name empties the track. The callback runs at each end of that animation, until the track is given another
    void PlayAnimation(std::string_view animName, bool isLoop, Callback complete = {});
    TrackEntry* SetAnimation(int trackIndex, std::string_view animName, bool isLoop, Callback complete = {});
    TrackEntry* AddAnimation(int trackIndex, std::string_view animName, bool isLoop, float delay);
    TrackEntry* GetAnimation(int trackIndex) const;
    void ClearTrack(int trackIndex);
    void ClearTracks();

    // The callbacks of the tracks
    void SetAnimOnComplete(int trackIndex, std::string_view animName, Callback complete);
    // Runs that of a track now, if it has one.
    void ExcuteEvent(int trackIndex) const;
    void CleanCompleteListener(int trackIndex) { completeHandles_.erase(trackIndex); }
    void CleanEventListeners() { completeHandles_.clear(); }

    // For all tracks. A track that has a callback tells only of the animation which that was given for
    Event<TrackEntry&> onComplete;
    Event<const KeyedEvent&> onEvent;

    // Mixing, in seconds
    float DefaultMix() const;
    void SetDefaultMix(float duration);
    void SetMix(std::string_view fromName, std::string_view toName, float duration);
    void ClearTrackMix(int trackIndex);

    // What track 0 plays, and how far it is
    std::string_view AnimationName() const;
    float TotalTime() const;
    float CurrentTime() const;
    int TotalFrame() const { return static_cast<int>(TotalTime() * framesASecond); }
    int CurrentFrame() const { return static_cast<int>(CurrentTime() * framesASecond); }

    // Moving all tracks. Stopping sets the time scale to 0, and no later move sets it back
    void GotoAndPlayTime(float time);
    void GotoAndPlayFrame(int frame) { GotoAndPlayTime(static_cast<float>(frame) / framesASecond); }
    void GotoAndPlayPercent(float percent) { GotoAndPlayTime(Clamp01(percent) * TotalTime()); }
    void GotoAndStopTime(float time);
    void GotoAndStopFrame(int frame) { GotoAndStopTime(static_cast<float>(frame) / framesASecond); }
    void GotoAndStopPercent(float percent) { GotoAndStopTime(Clamp01(percent) * TotalTime()); }
    static TrackEntry* GotoTime(TrackEntry* entry, float time, bool skipEvents, bool stop);
    float TimeScale() const;
    void SetTimeScale(float scale);

    // Skins. One that is changed to by name also comes back after a reset
    std::string_view CurrentSkin() const;
    bool HasSkin(std::string_view skinName) const;
    void ChangeSkin(std::string_view skinName);
    void SetSkin(const FigureSkin& skin);

    // Back to how it is drawn: all of it, the bones alone, the shown drawings alone
    void SetToSetupPose();
    void SetBonesToSetupPose();
    void SetSlotsToSetupPose();

    // Builds the figure afresh, from another skeleton if one is given.
    void Reset(const AssetRef<Skeleton>& asset = {});
    // Plays a frame and makes the mesh, inside the call.
    void UpdateImmediately();
    // Only for figures in the world.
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
