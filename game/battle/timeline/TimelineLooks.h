// Changes to the picture by timelines that can last beyond the timeline's end.
#pragma once

namespace tallivar {

// The value of SetColourKey for a picture in full colour. At 0 the picture is grey.
inline constexpr float neutralColourKey = 0.5f;
void SetColourKey(float key);

// The total zoom of all running timelines, which is added to the lens of the current camera. Negative values zoom in.
float TimelineZoom();
void SetTimelineZoom(float addValue);

}  // namespace tallivar
