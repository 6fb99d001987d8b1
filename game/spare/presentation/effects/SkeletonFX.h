#pragma once

#include "game/presentation/effects/FXBase.h"

namespace tallivar {

class Figure;
class TrackEntry;

// Plays the animation of a `Figure` from its beginning, and ends with it unless it loops.
class SkeletonFX : public FXBase {
public:
    // The figure that is played. The default is the first one at or below this object.
    Ref<Figure> skeleton;

    bool EndsByItself() const override;
    void ControlSpeed(float speed) override;
    // Sets the colour of the figure's rim, which is only visible with the shader "rim".
    void ControlColor(Colour colour) override;
    void SetTimeScale(std::optional<float> scale, int priority) override;
    void ResetFX() override;

    // For templates: ends the effect if its animation is complete.
    void CheckAnimOver();

    void OnCreated() override;
    void OnEnabled() override;
    static void Describe(Fields<SkeletonFX>& f);

protected:
    void OnReleaseOver() override;

private:
    TrackEntry* CurrentEntry() const;

    float speed_ = 1;
};

}  // namespace tallivar
