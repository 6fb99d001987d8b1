// Small components for templates that size, crop and wipe pictures. No other code refers to them.

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Picture.h"

namespace tallivar {
namespace {

// Copies the size of one rectangle to another in every frame.
class RectSizeSync : public Component {
public:
    Ref<Rect> image1, image2;

    void OnFrame() override {
        if (image1 && image2) image2->SetSize(image1->Size());
    }

    static void Describe(Fields<RectSizeSync>& f) {
        f("image1", &RectSizeSync::image1);
        f("image2", &RectSizeSync::image2);
    }
};
REGISTER(RectSizeSync);

// When enabled, resizes a picture to cover its parent and a margin, keeping the picture's proportions.
class AutoSizeImage : public Component {
public:
    Ref<Picture> image;  // by default the picture on the same object
    Vec2 margin{0};

    void OnEnabled() override {
        Picture* picture = image ? image.Get() : Get<Picture>();
        const Rect* parent = picture ? picture->GetRect().ParentRect() : nullptr;
        if (!parent || !picture->GetSprite()) return;
        const Vec2 drawn = picture->GetSprite()->Size();
        const Vec2 scales = (parent->Size() + margin) / drawn;
        // Prevents rounding up because of an error in the last digit.
        constexpr float slack = 1e-3f;
        picture->GetRect().SetSizeDelta(glm::ceil(drawn * std::max(scales.x, scales.y) - slack));
    }

    static void Describe(Fields<AutoSizeImage>& f) {
        f("image", &AutoSizeImage::image);
        f("margin", &AutoSizeImage::margin);
    }
};
REGISTER(AutoSizeImage);

// Lets pointers through almost transparent parts of the picture on the same object.
class ClearAlphaRaycast : public Component {
public:
    void OnCreated() override {
        if (Picture* picture = Get<Picture>()) picture->hitThreshold = 0.1f;
    }
};
REGISTER(ClearAlphaRaycast);

// Marks a round picture that is only decoration. Does nothing.
class CircleDemo : public Component {};
REGISTER(CircleDemo);

// A wipe between two rooms. A state machine animates the amount, and the picture's shader draws it.
class RoomSwitchTransition : public Component {
public:
    Ref<Picture> image;
    Ref<StateMachine> animator;
    float fillAmount = 0;

    void Play() { Switch(true); }
    void Revers() { Switch(false); }

    void OnFrame() override {
        constexpr ValueName progress = "_Progress";
        if (image) image->values.Set(progress, fillAmount);
    }

    static void Describe(Fields<RoomSwitchTransition>& f) {
        f("image", &RoomSwitchTransition::image);
        f("fillAmount", &RoomSwitchTransition::fillAmount);
        f("animator", &RoomSwitchTransition::animator);
        f.Operation("Play", &RoomSwitchTransition::Play);
        f.Operation("Revers", &RoomSwitchTransition::Revers);
    }

private:
    void Switch(bool on) {
        if (!animator) return Log::WarningOnce("The RoomSwitchTransition of {0} has no state machine", GetObject().Path());
        animator->SetBool("Switch", on);
    }
};
REGISTER(RoomSwitchTransition);

}  // namespace
}  // namespace tallivar
