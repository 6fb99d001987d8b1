/*
 * Paints a row of equal waves that drift with the wind, and a plain area of water below them. Both
 * use the same lift, so they rise and fall together without a gap.
 */
#include "game/ui/hub/menu/picture/SeaStrip.h"

#include <cmath>

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Painter.h"
#include "game/ui/hub/menu/picture/HarbourWind.h"

namespace tallivar {

float SeaStrip::Lift() const { return rise * Swing(Time::UnscaledNow(), period); }

void SeaStrip::Paint(Painter& painter) {
    if (!wave || !wind || wave->Parts().empty()) return;
    const SpritePart& drawing = wave->Parts().front();
    const Area box = GetRect().Box(), frame = wave->Frame();
    const float length = frame.Size().x, lift = Lift();

    // The sprite continues beyond the frame and is cut there, so that there are no gaps between waves.
    const std::optional<Quad> oneWave = drawing.Cut(frame, frame);
    // Stretches a corner of the frame, one unit in size, over the whole width, from the lower edge
    // of the box up to the bottom of the lifted waves.
    const std::optional<Quad> water = drawing.Cut({frame.min, frame.min + 1.f}, {box.min, {box.max.x, frame.min.y + lift}});
    if (!oneWave || !water) return;

    // Only the remainder of a wave length matters: with a length of 200 and a distance of 550,
    // 2.75 lengths become 0.75, or 150. The loop then steps back in whole lengths to the left edge
    // of the box.
    const float drifted = length * Fraction((start + drift * wind->Blown()) / length);
    for (float x = drifted + length * std::floor((box.min.x - drifted) / length); x < box.max.x; x += length) {
        painter.AddPiece(*oneWave, {x, lift});
    }
    painter.Add(*water);
}

void SeaStrip::Describe(Fields<SeaStrip>& f) {
    f.Base<Graphic>();
    f("wave", &SeaStrip::wave);
    f("wind", &SeaStrip::wind);
    f("rise", &SeaStrip::rise);
    f("period", &SeaStrip::period);
    f("drift", &SeaStrip::drift);
    f("start", &SeaStrip::start);
}
REGISTER(SeaStrip);

}  // namespace tallivar
