#pragma once

#include <limits>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/animation/KeyedEvent.h"
#include "engine/animation/figures/Pose.h"
#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/core/fields/Asset.h"

namespace tallivar {

class Skeleton;
struct FigureAnimation;

// One playing of an animation on a track. It stays current after its end and holds the last pose.
// Keep it as a Ref: it goes soon after it has ended.
class TrackEntry : public Object {
public:
    TrackEntry(int track, const FigureAnimation& animation, bool loop);

    // What is played. The empty animation has the empty name.
    int Track() const { return track_; }
    const FigureAnimation& Animation() const { return *animation_; }
    float PartStart() const { return part_.first; }
    float PartEnd() const { return part_.last; }
    void SetPart(float start, float end);
    bool Loop() const { return part_.loop; }
    void SetLoop(bool loop) { part_.loop = loop; }

    // Seconds played, never wrapped. After a jump forward the next update tells what lay between.
    float Time() const { return static_cast<float>(time_); }
    void SetTime(float seconds) { time_ = seconds; }
    bool IsComplete() const;

    float speed = 1;                                     // Below 0 the time runs down, silently, and holds at 0.
    float mix = 0;                                       // Seconds over which it takes over from the entry before it.
    float end = std::numeric_limits<float>::infinity();  // At this time played it leaves its track.

    Event<TrackEntry&, const KeyedEvent&> onEvent;
    Event<TrackEntry&> onComplete;  // At the animation's end, in a loop each time.
    Event<TrackEntry&> onEnd;       // Replaced, cleared, or at its written end. It tells nothing after that.

private:
    friend class Tracks;

    int track_;
    const FigureAnimation* animation_;
    PlayedPart part_;
    double time_ = 0;
    double told_ = EventWalk::beforeStart;
    float mixed_ = 0;
    double startsAt_ = 0;  // While queued: the time played by the entry before it.
};

// Numbered tracks that play animations on a figure; a higher track covers what the lower ones key.
// All news is told inside Update: events passed, then completion, and the ends of entries. Listeners may do anything.
class Tracks {
public:
    // Starts afresh for a skeleton, or for none: entries, mixes and listeners are gone.
    void Reset(AssetRef<Skeleton> skeleton);

    // Playing. The empty name clears the track; an unknown one is logged once and changes nothing. Both give null.
    TrackEntry* Play(int track, std::string_view animation, bool loop);
    // Brings what the track moved back to rest.
    TrackEntry& PlayEmpty(int track, float mix);
    // Starts `delay` seconds after the entry before it started; without delay where that one ends, after a loop at its next end.
    TrackEntry* Queue(int track, std::string_view animation, bool loop, float delay = 0);

    // Clearing leaves the pose as it is.
    void Clear(int track);
    void ClearAll();

    // What plays now, or null.
    TrackEntry* Current(int track) const;
    int Count() const { return static_cast<int>(tracks_.size()); }

    // Seconds of mixing between two animations; 0 cuts. What is in force when an entry is made counts.
    float defaultMix = 0;
    void SetMix(std::string_view from, std::string_view to, float seconds);

    // Lets time pass, tells the news and writes the pose. From inside a listener it only writes the pose.
    void Update(float seconds, Pose& pose);
    float timeScale = 1;
    // Writes the pose, and tells nothing.
    void Show(Pose& pose);

    // The news of all entries, each after the entry's own listeners.
    Event<TrackEntry&, const KeyedEvent&> onEvent;
    Event<TrackEntry&> onComplete;
    Event<TrackEntry&> onEnd;

private:
    using Entries = std::vector<std::unique_ptr<TrackEntry>>;

    struct Track {
        Entries playing;  // The last is current, those before it fade out.
        Entries queued;
        std::vector<const FigureAnimation*> left;  // Their values stay in the pose until the track plays again.

        void Leave(const TrackEntry& entry);
    };

    struct PairMix {
        const FigureAnimation* from;
        const FigureAnimation* to;
        float seconds;
    };

    const FigureAnimation* Find(std::string_view animation) const;
    Track& At(int track);
    std::unique_ptr<TrackEntry> MakeEntry(int track, const FigureAnimation& animation, bool loop, const TrackEntry* before) const;
    TrackEntry& Begin(std::unique_ptr<TrackEntry> entry);
    void BeginQueued(int track);
    void Retire(Entries& entries, size_t count);
    void Empty(Track& track);

    void Advance(int track, float seconds, Pose& pose);
    void AdvanceMixes(Track& track, float seconds);
    void TellPassed(TrackEntry& entry);
    void TellEnds();

    void Apply(const Track& track, Pose& pose);

    AssetRef<Skeleton> skeleton_;
    std::vector<Track> tracks_;
    std::vector<PairMix> mixes_;
    std::vector<TrackEntry*> ending_;  // Whose end is still to be told.
    Entries retired_;                  // Kept until an update is over, because a listener may be standing in one.
    Pose below_;
    Pose newer_;
    bool updating_ = false;
};

}  // namespace tallivar
