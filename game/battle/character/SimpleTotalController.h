#pragma once

#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

class Figure;

// The root of a character whose figure plays its own tracks. It has a slow motion of its own, without a timer.
class SimpleTotalController final : public CharacterTotalController {
public:
    static void Describe(Fields<SimpleTotalController>& f);

    Ref<Figure> anima;

    // A scale of 0 is ignored
    void TimeScale(float timeScale);
    void StopTimeScale();
    bool IsTimeScale() const { return isTimeScale_; }

private:
    bool isTimeScale_ = false;
};

}  // namespace tallivar
