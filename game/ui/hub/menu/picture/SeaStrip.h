#pragma once

#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Graphic.h"

namespace tallivar {

class HarbourWind;

// A strip of the paper sea. The sprite of one wave is repeated over the rectangle's width. The water line is at the pivot, and the water
// reaches down to the lower edge. The strip rises and falls, and drifts with the wind.
class SeaStrip : public Graphic {
public:
    SeaStrip() { hits = false; }

    AssetRef<Sprite> wave;
    Ref<HarbourWind> wind;
    float rise = 4, period = 7;  // how far the strip rises and falls in canvas units, and the seconds for one period
    float drift = 10;            // canvas units per second that the waves move between gusts of wind
    float start = 0;             // the position of the first wave in canvas units, from the pivot; shifts all waves

    // The current height above the strip's normal position, in canvas units.
    float Lift() const;

    void Paint(Painter& painter) override;
    static void Describe(Fields<SeaStrip>& f);
};

}  // namespace tallivar
