#pragma once

#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

class Figure;

// The root component of a character whose figure plays its animations directly, without a state machine.
class SimpleTotalController final : public CharacterTotalController {
public:
    static void Describe(Fields<SimpleTotalController>& f);

    Ref<Figure> anima;

    // Scales the character's time until `StopTimeScale`. A scale of 0 is ignored
    void TimeScale(float timeScale);
    void StopTimeScale();
    bool IsTimeScale() const { return isTimeScale_; }

private:
    bool isTimeScale_ = false;
};

}  // namespace tallivar
