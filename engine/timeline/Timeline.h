#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/timeline/BaseTimelineBehaviour.h"
#include "engine/timeline/Markers.h"

namespace tallivar {

// A track of clips and markers. Directors bind it to an object by its name.
struct TimelineTrack {
    std::string name;
    std::vector<std::unique_ptr<BaseTimelineBehaviour>> clips;
    std::vector<std::unique_ptr<TimelineMarker>> markers;

    static void Describe(Fields<TimelineTrack>& f);
};

// A cutscene from content/timelines/NAME.json. All directors that play it share it.
//
//     { "tracks": [ { "name": "Title", "clips": [
//         { "is": "OpenWindowBehaviour", "start": 0, "duration": 1.5, "needPause": true, "pauseTime": 0.5 } ] } ],
//       "markers": [ { "time": 1.4, "is": "CustomMarker", "bindingType": "ID", "receiverID": 1 } ] }
class Timeline : public Asset {
public:
    // A marker and its track. The track is null for the timeline's own markers.
    struct PlacedMarker {
        const TimelineMarker* marker;
        const TimelineTrack* track;
    };

    std::span<const TimelineTrack> Tracks() const { return tracks_; }
    // All markers, sorted by time, then by track. The timeline's own markers come before those of tracks.
    std::span<const PlacedMarker> MarkersInOrder() const { return markersInOrder_; }
    // The length in seconds: the "duration" from the file, or the end of the last clip.
    double Duration() const { return duration_; }

    // Mistakes that don't prevent playing, one a line. They are logged when the file is read.
    std::vector<std::string> Warnings() const;

    void Read(const AssetFile& file, std::string bytes) override;
    static void Describe(Fields<Timeline>& f);

private:
    void Prepare();

    std::vector<TimelineTrack> tracks_;
    std::vector<std::unique_ptr<TimelineMarker>> markers_;
    double duration_ = 0;
    std::vector<PlacedMarker> markersInOrder_;
};

}  // namespace tallivar
