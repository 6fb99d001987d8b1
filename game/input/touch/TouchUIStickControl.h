#pragma once

#include <optional>

#include "engine/input/TouchControls.h"

namespace tallivar {

class TouchUIStickImage;

// A virtual stick for touch input. It moves to the point where a finger touches the area of its image, is held by that finger, and slides
// back afterwards. After any kind of release its value is 0. If its image appears under a finger that is already there, that finger takes
// it.
class TouchUIStickControl : public TouchStick {
public:
    // Sets the image that shows the stick. If another one was set before, the stick is released.
    void SetController(TouchUIStickImage* image);

    bool IsActive() const { return finger_.has_value(); }
    Vec2 Value() const { return value_; }
    // Returns the position of the stick's centre on the screen, in pixels from the lower left.
    Vec2 RingPosition() const { return centre_; }

    void ConfigureControl() override;
    void DestroyControl() override { LetGo(); }
    void TouchBegan(const Touch& touch) override;
    void TouchMoved(const Touch& touch) override;
    void TouchEnded(const Touch& touch) override;
    void SubmitControlState(float dt) override;

private:
    bool IsShown() const;
    void TakeFingerThatWaits();
    void DragAlong(Vec2 way);
    float Shaped(float push) const { return std::copysign(inputCurve.Evaluate(std::abs(push)), push); }
    void LetGo();

    Ref<TouchUIStickImage> image_;
    std::optional<int> finger_;
    Vec2 value_;
    bool wasShown_ = false;

    // The stick's position while it isn't used, and its current one, in pixels
    Vec2 home_, centre_;
    float range_ = 1, homingSpeed_ = 0;
};

}  // namespace tallivar
