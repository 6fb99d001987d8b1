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

// An animation that is played on a track. It stays current after its end and keeps the last pose. Store it as a Ref, because it is deleted
// soon after it has been replaced.
class TrackEntry : public Object {
public:
    TrackEntry(int track, const FigureAnimation& animation, bool loop);

    // The number of the entry's track, and the animation that it plays. The empty animation has an empty name.
    int Track() const { return track_; }
    const FigureAnimation& Animation() const { return *animation_; }
    float PartStart() const { return part_.first; }
    float PartEnd() const { return part_.last; }
    void SetPart(float start, float end);
    bool Loop() const { return part_.loop; }
    void SetLoop(bool loop) { part_.loop = loop; }

    // The time since the start of playing in seconds. In a loop it counts on. After a jump forwards, the next update raises the events in
    // between.
    float Time() const { return static_cast<float>(time_); }
    void SetTime(float seconds) { time_ = seconds; }
    bool IsComplete() const;

    float speed = 1;                                     // if negative, the animation plays backwards without events, and stops at 0
    float mix = 0;                                       // the seconds in which the previous entry's animation blends into this one
    float end = std::numeric_limits<float>::infinity();  // the playing time in seconds at which the entry leaves its track

    Event<TrackEntry&, const KeyedEvent&> onEvent;
    Event<TrackEntry&> onComplete;  // raised at the end of the animation, and in a loop each time
    Event<TrackEntry&> onEnd;       // raised when the entry is replaced or cleared, or reaches "end"; its last event

private:
    friend class Tracks;

    int track_;
    const FigureAnimation* animation_;
    PlayedPart part_;
    double time_ = 0;
    double told_ = EventWalk::beforeStart;
    float mixed_ = 0;
    double startsAt_ = 0;  // while queued: the previous entry's playing time at which it starts
};

// Numbered tracks that play animations on a figure. Higher tracks override the values of lower ones. All events are raised inside Update:
// first the animation's own events, then completions, then the ends of entries. Listeners may do anything.
class Tracks {
public:
    // Removes all entries, blending times and listeners, and prepares the tracks for another skeleton. The skeleton may be null.
    void Reset(AssetRef<Skeleton> skeleton);

    // Plays an animation on a track from its start, and returns its entry. The empty name clears the track instead. An unknown name is
    // logged once and changes nothing. Both return null.
    TrackEntry* Play(int track, std::string_view animation, bool loop);
    // Plays nothing, so that everything that the track has moved returns to the rest pose within "mix" seconds.
    TrackEntry& PlayEmpty(int track, float mix);
    // Plays an animation after the previous one on the track: `delay` seconds after the start of that one. Without a delay, it starts at
    // the end of the previous animation, or of its current loop.
    TrackEntry* Queue(int track, std::string_view animation, bool loop, float delay = 0);

    // Remove what is playing or waiting on one track, or on all. The figure keeps its current pose.
    void Clear(int track);
    void ClearAll();

    // The entry that is playing on a track, or null.
    TrackEntry* Current(int track) const;
    int Count() const { return static_cast<int>(tracks_.size()); }

    // The seconds in which one animation blends into the next. With 0 it changes at once. A new value applies to animations that are passed
    // to Play or Queue from now on.
    float defaultMix = 0;
    void SetMix(std::string_view from, std::string_view to, float seconds);

    // Advances the time, raises events and writes the pose. If it is called from a listener of such an event, it only writes the pose.
    void Update(float seconds, Pose& pose);
    float timeScale = 1;
    // Writes the pose without raising events.
    void Show(Pose& pose);

    // The same events as in TrackEntry, raised for the entries of all tracks, after the listeners of the entry itself.
    Event<TrackEntry&, const KeyedEvent&> onEvent;
    Event<TrackEntry&> onComplete;
    Event<TrackEntry&> onEnd;

private:
    using Entries = std::vector<std::unique_ptr<TrackEntry>>;

    struct Track {
        Entries playing;  // the last one is current, those before it fade out
        Entries queued;
        // Animations that no longer play on this track. The values that they have set stay in the pose until another animation plays on it.
        std::vector<const FigureAnimation*> left;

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
    std::vector<TrackEntry*> ending_;  // entries whose end hasn't been reported yet
    Entries retired_;                  // kept until the end of an update, because one of their listeners may be running
    Pose below_;
    Pose newer_;
    bool updating_ = false;
};

}  // namespace tallivar
