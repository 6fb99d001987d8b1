#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/timeline/BaseTimelineBehaviour.h"
#include "engine/timeline/Markers.h"

namespace tallivar {

// A row of clips and markers. Directors bind it to an object by its name.
struct TimelineTrack {
    std::string name;
    std::vector<std::unique_ptr<BaseTimelineBehaviour>> clips;
    std::vector<std::unique_ptr<TimelineMarker>> markers;

    static void Describe(Fields<TimelineTrack>& f);
};

// A cutscene as it is written down, in content/timelines/NAME.json. It is shared by all directors that play it.
//
//     { "tracks": [ { "name": "Title", "clips": [
//         { "is": "OpenWindowBehaviour", "start": 0, "duration": 1.5, "needPause": true, "pauseTime": 0.5 } ] } ],
//       "markers": [ { "time": 1.4, "is": "CustomMarker", "bindingType": "ID", "receiverID": 1 } ] }
class Timeline : public Asset {
public:
    // A marker with the track it lies on; null for the timeline's own.
    struct PlacedMarker {
        const TimelineMarker* marker;
        const TimelineTrack* track;
    };

    std::span<const TimelineTrack> Tracks() const { return tracks_; }
    // By time, then by track, the timeline's own first.
    std::span<const PlacedMarker> MarkersInOrder() const { return markersInOrder_; }
    // As written under "duration", or else the end of the last clip.
    double Duration() const { return duration_; }

    // What can be played, but surely not as its author meant it: a line each. Reading a file complains of them.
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
