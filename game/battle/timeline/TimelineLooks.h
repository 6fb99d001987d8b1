// Changes to the picture by timelines that can last beyond the timeline's end.
#pragma once

namespace tallivar {

// 0.5 is full colour, 0 is grey.
inline constexpr float neutralColourKey = 0.5f;
void SetColourKey(float key);

// The sum of all zoom clips, which is added to the lens of the live camera. Negative values zoom in.
float TimelineZoom();
void SetTimelineZoom(float addValue);

}  // namespace tallivar
