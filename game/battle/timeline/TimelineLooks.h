// What timelines do to the picture beyond their own end.
#pragma once

namespace tallivar {

// 0.5 is full colour, 0 is grey.
inline constexpr float neutralColourKey = 0.5f;
void SetColourKey(float key);

// What all zoom clips together add to the live lens; negative is closer.
float TimelineZoom();
void SetTimelineZoom(float addValue);

}  // namespace tallivar
