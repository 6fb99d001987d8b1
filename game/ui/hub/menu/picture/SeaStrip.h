#pragma once

#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Graphic.h"

namespace tallivar {

class HarbourWind;

// One strip of the paper sea. It is drawn one wave long and repeated over the rectangle's width, with the water line on its pivot and
// water down to its lower edge. It rises and falls, and drifts with the wind.
class SeaStrip : public Graphic {
public:
    SeaStrip() { hits = false; }

    AssetRef<Sprite> wave;
    Ref<HarbourWind> wind;
    float rise = 4, period = 7;  // units up and down, in so many seconds
    float drift = 10;            // units a second while the wind rests
    float start = 0;             // where the first wave begins

    // How far it stands above its place at rest.
    float Lift() const;

    void Paint(Painter& painter) override;
    static void Describe(Fields<SeaStrip>& f);
};

}  // namespace tallivar
