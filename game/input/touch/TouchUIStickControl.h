#pragma once

#include <optional>

#include "engine/input/TouchControls.h"

namespace tallivar {

class TouchUIStickImage;

// The stick under the thumb. It begins where a finger lands within its image's area, is held for as long as that finger is down, and then
// glides home. However it is let go, its value is 0.
class TouchUIStickControl : public TouchStick {
public:
    // Another image, or none, lets go of the finger.
    void SetController(TouchUIStickImage* image);

    bool IsActive() const { return finger_.has_value(); }
    Vec2 Value() const { return value_; }
    // Its middle, in pixels from the lower left.
    Vec2 RingPosition() const { return centre_; }

    void ConfigureControl() override;
    void DestroyControl() override { LetGo(); }
    void TouchBegan(const Touch& touch) override;
    void TouchMoved(const Touch& touch) override;
    void TouchEnded(const Touch& touch) override;
    void SubmitControlState(float dt) override;

private:
    bool IsShown() const;
    void DragAlong(Vec2 way);
    float Shaped(float push) const { return std::copysign(inputCurve.Evaluate(std::abs(push)), push); }
    void LetGo();

    Ref<TouchUIStickImage> image_;
    std::optional<int> finger_;
    Vec2 value_;

    // In pixels
    Vec2 home_, centre_;
    float range_ = 1, homingSpeed_ = 0;
};

}  // namespace tallivar
