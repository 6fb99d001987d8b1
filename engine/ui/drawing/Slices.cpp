/*
 * Crops a picture by moving its seams, and moves their places on the texture page in proportion.
 */
#include "engine/ui/drawing/Slices.h"

namespace tallivar {

void Seams::Cut(float from, float to) {
    if (count == 0 || (from <= at[0] && to >= at[count - 1])) return;
    const Seams whole = *this;
    count = 0;
    for (int i = 1; i < whole.count; ++i) {
        const float start = whole.at[i - 1], end = whole.at[i];
        const auto keep = [&](float place) {
            // Seams at 0 and 10 with the places 100 and 200, cut from 4, begin at 4 with the place
            // 140. A strip without width takes the place of its end.
            const float share = end > start ? (place - start) / (end - start) : 1;
            Add(place, static_cast<std::uint16_t>(LerpUnclamped<float>(whole.onPage[i - 1], whole.onPage[i], share) + 0.5f));
        };
        if (end <= from || start >= to) continue;
        if (count == 0) keep(std::max(start, from));
        keep(std::min(end, to));
    }
}

}  // namespace tallivar
