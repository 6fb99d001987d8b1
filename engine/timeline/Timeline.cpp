/*
 * Reads a timeline asset and prepares it for playing. Prepare drops null entries, fills in a
 * missing duration and builds the sorted marker list; Read then logs what Warnings finds in the
 * result. The list holds raw pointers into tracks_ and the marker vectors, so these must not
 * change without another Prepare.
 */
#include "engine/timeline/Timeline.h"

#include <algorithm>

#include "engine/assets/AssetKind.h"
#include "engine/assets/Assets.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Time.h"

namespace tallivar {

void TimelineTrack::Describe(Fields<TimelineTrack>& f) {
    f("name", &TimelineTrack::name);
    f("clips", &TimelineTrack::clips);
    f("markers", &TimelineTrack::markers);
}

void Timeline::Describe(Fields<Timeline>& f) {
    f("duration", &Timeline::duration_);
    f("tracks", &Timeline::tracks_);
    f("markers", &Timeline::markers_);
    f.AfterReading(&Timeline::Prepare);
}
REGISTER_ASSET(Timeline, .folder = "timelines");

void Timeline::Read(const AssetFile& file, std::string bytes) {
    Asset::Read(file, std::move(bytes));
    for (const std::string& warning : Warnings()) The<Assets>().Complain(file.pathInRoot, warning);
}

void Timeline::Prepare() {
    const auto place = [&](auto& markers, const TimelineTrack* track) {
        std::erase(markers, nullptr);
        for (const auto& marker : markers) markersInOrder_.push_back({marker.get(), track});
    };
    // Cleared first so that a repeated Prepare doesn't list markers twice.
    markersInOrder_.clear();
    place(markers_, nullptr);

    double lastEnd = 0;
    for (TimelineTrack& track : tracks_) {
        std::erase(track.clips, nullptr);
        for (const auto& clip : track.clips) lastEnd = std::max(lastEnd, clip->timelineClip.End());
        place(track.markers, &track);
    }
    // Without a positive duration the last clip end decides: clips from 0 to 1.5 and from 1 to 3
    // give 3. Markers don't lengthen the timeline.
    if (duration_ <= 0) duration_ = lastEnd;
    // A stable sort keeps the order of insertion for equal times, which puts the timeline's own
    // markers before those of tracks.
    std::ranges::stable_sort(markersInOrder_, {}, [](const PlacedMarker& placed) { return placed.marker->time; });
}

std::vector<std::string> Timeline::Warnings() const {
    std::vector<std::string> warnings;
    for (const TimelineTrack& track : tracks_) {
        for (const auto& clip : track.clips) {
            // Otherwise one frame could pass both, and the clip would close the window that it should wait for.
            const double afterPause = (1 - clip->pauseTime) * clip->timelineClip.duration;
            // With a duration of 1.5 and a pauseTime of 0.5, 0.75 s remain after the pause.
            if (!clip->needPause || afterPause >= Time::longestDelta - Time::tolerance) continue;
            warnings.push_back(Format("track \"{0}\", the clip at {1} s: it pauses only {2:0.###} s before its end; leave {3} s",
                                      track.name, clip->timelineClip.start, afterPause, Time::longestDelta));
        }
    }
    for (const PlacedMarker& placed : markersInOrder_) {
        if (placed.marker->time > duration_) warnings.push_back(Format("the marker at {0} s lies beyond the end", placed.marker->time));
    }
    return warnings;
}

}  // namespace tallivar
