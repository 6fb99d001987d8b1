// Changes that timelines make to the colours and the zoom of the cameras' picture. They can last beyond the timeline's end.
#pragma once

namespace tallivar {

// From this value of SetColourKey on, the cameras' picture has its full colours. At 0 it is grey.
inline constexpr float neutralColourKey = 0.5f;
void SetColourKey(float key);

// The total zoom of all running timelines. It is added to the field of view of the current camera in degrees, or to half its height in
// metres if it is orthographic. Negative values zoom in.
float TimelineZoom();
void SetTimelineZoom(float addValue);

}  // namespace tallivar
