/*
 * Plays animations on numbered tracks and writes the result into a pose. Play and Queue create
 * entries, Update moves their time on and raises events, and Show applies the tracks from the
 * lowest up. A replaced entry fades out behind its successors and then moves to retired_, while
 * ending_ holds plain pointers to entries whose end is still to be told. Listeners may call back
 * into this class during an update, so entries are not deleted before its end, and Current is
 * asked again after events.
 */
#include "engine/animation/figures/Tracks.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/animation/figures/Skeleton.h"
#include "engine/core/Log.h"

namespace tallivar {
namespace {

constexpr double never = std::numeric_limits<double>::infinity();

// Belongs to no skeleton, and is recognised by its address in TellPassed.
const FigureAnimation emptyAnimation;

void ApplyEntry(const TrackEntry& entry, Pose& pose) {
    const PlayedPart part{entry.PartStart(), entry.PartEnd(), entry.Loop()};
    entry.Animation().Apply(part.MomentAt(entry.Time()), pose);
}

// The playing time at which the entry next reaches the end of its animation.
double NextEnd(const TrackEntry& entry) {
    const double length = entry.PartEnd() - entry.PartStart();
    // The end of the current round: with a length of 2 and a time of 5, it is (2 + 1) * 2 = 6. An
    // entry that is still queued has time 0, so this gives the end of its first round.
    if (entry.Loop() && length > 0) return (std::floor(entry.Time() / length) + 1) * length;
    return length;
}

}  // namespace

TrackEntry::TrackEntry(int track, const FigureAnimation& animation, bool loop)
    : track_(track), animation_(&animation), part_{0, animation.length, loop} {}

void TrackEntry::SetPart(float start, float end) {
    part_.first = start;
    part_.last = std::max(start, end);
}

// In a loop this stays true from the end of the first round.
bool TrackEntry::IsComplete() const { return time_ + EventWalk::slack >= part_.Length(); }

void Tracks::Reset(AssetRef<Skeleton> skeleton) {
    for (Track& track : tracks_) {
        Retire(track.playing, track.playing.size());
        Retire(track.queued, track.queued.size());
    }
    // During an update, the listener that called Reset may belong to one of these entries, so
    // Update deletes them later.
    if (!updating_) retired_.clear();
    tracks_.clear();
    mixes_.clear();
    ending_.clear();
    onEvent.RemoveAll();
    onComplete.RemoveAll();
    onEnd.RemoveAll();
    timeScale = 1;
    skeleton_ = std::move(skeleton);
    defaultMix = skeleton_ ? skeleton_->DefaultMix() : 0;
}

TrackEntry* Tracks::Play(int track, std::string_view animation, bool loop) {
    if (animation.empty()) {
        Clear(track);
        return nullptr;
    }
    const FigureAnimation* found = Find(animation);
    if (!found) return nullptr;

    Entries& queued = At(track).queued;
    Retire(queued, queued.size());
    return &Begin(MakeEntry(track, *found, loop, Current(track)));
}

TrackEntry& Tracks::PlayEmpty(int track, float mix) {
    Entries& queued = At(track).queued;
    Retire(queued, queued.size());
    TrackEntry& entry = Begin(std::make_unique<TrackEntry>(track, emptyAnimation, false));
    entry.mix = mix;
    return entry;
}

TrackEntry* Tracks::Queue(int track, std::string_view animation, bool loop, float delay) {
    const FigureAnimation* found = Find(animation);
    if (!found) return nullptr;

    Entries& queued = At(track).queued;
    const TrackEntry* before = queued.empty() ? Current(track) : queued.back().get();
    std::unique_ptr<TrackEntry> entry = MakeEntry(track, *found, loop, before);
    if (!before) return &Begin(std::move(entry));

    // Fixed now, so a later SetPart on the previous entry doesn't move it. A negative delay starts
    // before the end: with a length of 2 and a delay of -0.5, at 1.5.
    entry->startsAt_ = delay > 0 ? delay : NextEnd(*before) + delay;
    return queued.emplace_back(std::move(entry)).get();
}

void Tracks::Clear(int track) {
    if (track < 0 || track >= Count()) return;
    Empty(tracks_[track]);
    Retire(tracks_[track].queued, tracks_[track].queued.size());
}

void Tracks::ClearAll() {
    for (int track = 0; track < Count(); ++track) Clear(track);
}

TrackEntry* Tracks::Current(int track) const {
    if (track < 0 || track >= Count() || tracks_[track].playing.empty()) return nullptr;
    return tracks_[track].playing.back().get();
}

void Tracks::SetMix(std::string_view from, std::string_view to, float seconds) {
    const PairMix mix{Find(from), Find(to), seconds};
    // The old pair goes first, so there is at most one for each pair of animations. An unknown
    // name gives null, which matches no stored pair.
    std::erase_if(mixes_, [&](const PairMix& old) { return old.from == mix.from && old.to == mix.to; });
    if (mix.from && mix.to) mixes_.push_back(mix);
}

void Tracks::Update(float seconds, Pose& pose) {
    if (!updating_) {
        const AssetRef<Skeleton> inUse = skeleton_;  // kept, because a listener may change the figure's skeleton
        updating_ = true;
        // Reports the entries that were replaced or cleared since the last update.
        TellEnds();
        for (int track = 0; track < Count(); ++track) Advance(track, seconds * timeScale, pose);
        TellEnds();
        // Entries that listeners have just ended are still in ending_. They stay until the next
        // update has reported them, or those pointers would dangle.
        std::erase_if(retired_, [&](const auto& entry) { return std::ranges::find(ending_, entry.get()) == ending_.end(); });
        updating_ = false;
    }
    Show(pose);
}

const FigureAnimation* Tracks::Find(std::string_view animation) const {
    if (!skeleton_) return nullptr;
    const FigureAnimation* found = skeleton_->FindAnimation(animation);
    if (!found) Log::WarningOnce("{0} has no animation \"{1}\"", skeleton_->Name(), animation);
    return found;
}

Tracks::Track& Tracks::At(int track) {
    if (track >= Count()) tracks_.resize(track + 1);
    // A negative number skips the resize, and at throws.
    return tracks_.at(track);
}

std::unique_ptr<TrackEntry> Tracks::MakeEntry(int track, const FigureAnimation& animation, bool loop, const TrackEntry* before) const {
    auto entry = std::make_unique<TrackEntry>(track, animation, loop);
    if (!before) return entry;
    entry->mix = defaultMix;
    for (const PairMix& pair : mixes_) {
        if (pair.from == before->animation_ && pair.to == &animation) entry->mix = pair.seconds;
    }
    return entry;
}

TrackEntry& Tracks::Begin(std::unique_ptr<TrackEntry> entry) {
    // The replaced entry stays in playing to fade out, though its end is reported soon. The track
    // has to exist already, which At ensures for the callers.
    if (TrackEntry* replaced = Current(entry->track_)) ending_.push_back(replaced);
    Entries& playing = tracks_[entry->track_].playing;
    return *playing.emplace_back(std::move(entry));
}

void Tracks::BeginQueued(int track) {
    Entries& queued = tracks_[track].queued;
    std::unique_ptr<TrackEntry> next = std::move(queued.front());
    queued.erase(queued.begin());
    Begin(std::move(next));
}

void Tracks::Retire(Entries& entries, size_t count) {
    const auto end = entries.begin() + static_cast<ptrdiff_t>(count);
    // Only the ownership moves. The entries keep their addresses, so pointers in ending_ and
    // references held by a running listener stay valid.
    std::move(entries.begin(), end, std::back_inserter(retired_));
    entries.erase(entries.begin(), end);
}

void Tracks::Track::Leave(const TrackEntry& entry) {
    if (std::ranges::find(left, &entry.Animation()) == left.end()) left.push_back(&entry.Animation());
}

void Tracks::Empty(Track& track) {
    if (track.playing.empty()) return;
    ending_.push_back(track.playing.back().get());
    for (const auto& entry : track.playing) track.Leave(*entry);
    Retire(track.playing, track.playing.size());
}

// If the current entry ends within this time, the rest of the time goes to the next queued entry.
void Tracks::Advance(int track, float seconds, Pose& pose) {
    while (TrackEntry* entry = Current(track)) {
        const double handOver = tracks_[track].queued.empty() ? never : tracks_[track].queued.front()->startsAt_;
        const double stop = std::min<double>(handOver, entry->end);
        const double goal = std::max(0.0, entry->time_ + static_cast<double>(seconds) * entry->speed);
        // Stops at the hand-over, but doesn't pull back an entry that is already past it. At time
        // 1.8 with stop 2, speed 2 and 0.5 seconds, goal is 2.8, the time becomes 2, and 0.4
        // seconds are spare for the next entry.
        entry->time_ = std::min(goal, std::max(stop, entry->time_));
        const float spare = entry->speed > 0 ? static_cast<float>((goal - entry->time_) / entry->speed) : 0;

        AdvanceMixes(tracks_[track], seconds - spare);
        TellPassed(*entry);
        // A listener may have replaced or cleared the entry, and then the new one starts with the
        // next update.
        if (Current(track) != entry || goal + EventWalk::slack < stop) return;

        if (handOver > entry->end) {
            // Show skips a track on which nothing plays, so the last pose has to be written before
            // the track is emptied.
            Show(pose);
            Empty(tracks_[track]);
        }
        if (tracks_[track].queued.empty()) return;
        BeginQueued(track);
        TellEnds();
        seconds = spare;
    }
}

void Tracks::AdvanceMixes(Track& track, float seconds) {
    size_t fadedOut = 0;
    for (size_t i = 0; i < track.playing.size(); ++i) {
        TrackEntry& entry = *track.playing[i];
        entry.mixed_ += std::abs(seconds);
        // Once an entry is fully blended in, it covers those before it. If the second of three is
        // complete, the first can go, even while the third is still blending.
        if (entry.mixed_ >= entry.mix) fadedOut = i;
        // Older entries go on moving while they fade, but raise no events. Advance has already
        // moved the last one.
        if (i + 1 < track.playing.size()) entry.time_ = std::max(0.0, entry.time_ + static_cast<double>(seconds) * entry.speed);
    }
    for (size_t i = 0; i < fadedOut; ++i) track.Leave(*track.playing[i]);
    Retire(track.playing, fadedOut);
}

void Tracks::TellPassed(TrackEntry& entry) {
    // Moved on even when nothing is raised, so that playing backwards isn't later taken for passed
    // time.
    const double told = std::exchange(entry.told_, entry.time_);
    if (entry.speed < 0 || entry.animation_ == &emptyAnimation) return;

    EventWalk walk(entry.animation_->events, entry.part_, told, entry.time_);
    // Ends the walk as soon as a listener replaces or clears the entry.
    while (Current(entry.track_) == &entry) {
        const std::optional<EventWalk::Passed> passed = walk.Next();
        if (!passed) return;
        if (passed->event) {
            entry.onEvent.Raise(entry, *passed->event);
            onEvent.Raise(entry, *passed->event);
        } else {
            entry.onComplete.Raise(entry);
            onComplete.Raise(entry);
        }
    }
}

// Ends caused by these listeners are reported in the next update. Otherwise a listener that restarts playback would loop forever.
void Tracks::TellEnds() {
    for (size_t due = ending_.size(); due > 0 && !ending_.empty(); --due) {
        TrackEntry& entry = *ending_.front();
        // Removed before the listeners run, because they may append to ending_ or empty it through
        // Reset.
        ending_.erase(ending_.begin());
        entry.onEnd.Raise(entry);
        onEnd.Raise(entry);
    }
}

void Tracks::Show(Pose& pose) {
    for (Track& track : tracks_) {
        if (track.playing.empty()) continue;
        // Values are released on the tracks that play before one is applied. In a single pass, a
        // higher track could release what a lower one has just written.
        for (const FigureAnimation* animation : track.left) animation->Release(pose);
        for (const auto& entry : track.playing) entry->animation_->Release(pose);
        track.left.clear();
    }
    for (const Track& track : tracks_) Apply(track, pose);
}

void Tracks::Apply(const Track& track, Pose& pose) {
    if (track.playing.empty()) return;
    // Holds what the lower tracks have written. Each newer entry starts from it and not from the
    // older entry's pose, so what the newer one doesn't set blends back to the lower tracks.
    if (track.playing.size() > 1) below_ = pose;
    ApplyEntry(*track.playing.front(), pose);
    for (size_t i = 1; i < track.playing.size(); ++i) {
        const TrackEntry& entry = *track.playing[i];
        newer_ = below_;
        ApplyEntry(entry, newer_);
        // With mixed_ at 0.05 and a mix of 0.2, the pose goes a quarter of the way to the newer
        // one. A mix of 0 takes it over completely and avoids the division.
        pose.MixTowards(newer_, entry.mix > 0 ? std::min(entry.mixed_ / entry.mix, 1.f) : 1);
    }
}

}  // namespace tallivar
