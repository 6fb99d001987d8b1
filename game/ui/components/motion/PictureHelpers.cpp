// One-purpose components for templates: they size, cut and sort pictures, and no code asks for them.

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/Visual.h"
#include "engine/ui/drawing/Picture.h"

namespace tallivar {
namespace {

// Keeps one rectangle as large as another.
class RectSizeSync : public Component {
public:
    Ref<Rect> image1, image2;

    void OnFrame() override {
        if (image1 && image2) image2->SetSizeDelta(image1->Size());
    }

    static void Describe(Fields<RectSizeSync>& f) {
        f("image1", &RectSizeSync::image1);
        f("image2", &RectSizeSync::image2);
    }
};
REGISTER(RectSizeSync);

// Whenever it is enabled, makes a picture cover its parent and a margin without changing its shape.
class AutoSizeImage : public Component {
public:
    Ref<Picture> image;  // without one, that beside it
    Vec2 margin{0};

    void OnEnabled() override {
        Picture* picture = image ? image.Get() : Get<Picture>();
        const Rect* parent = picture ? picture->GetRect().ParentRect() : nullptr;
        if (!parent || !picture->GetSprite()) return;
        const Vec2 drawn = picture->GetSprite()->Size();
        const Vec2 scales = (parent->Size() + margin) / drawn;
        picture->GetRect().SetSizeDelta(glm::ceil(drawn * std::max(scales.x, scales.y)));
    }

    static void Describe(Fields<AutoSizeImage>& f) {
        f("image", &AutoSizeImage::image);
        f("margin", &AutoSizeImage::margin);
    }
};
REGISTER(AutoSizeImage);

// Lets the pointer through where the picture beside it is all but clear.
class ClearAlphaRaycast : public Component {
public:
    void OnCreated() override {
        if (Picture* picture = Get<Picture>()) picture->hitThreshold = 0.1f;
    }
};
REGISTER(ClearAlphaRaycast);

// A wipe between two rooms: a state machine runs the amount, and the picture's shader shows it.
class RoomSwitchTransition : public Component {
public:
    Ref<Picture> image;
    Ref<StateMachine> animator;
    float fillAmount = 0;

    void Play() { animator->SetBool("Switch", true); }
    void Revers() { animator->SetBool("Switch", false); }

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
};
REGISTER(RoomSwitchTransition);

enum class SortDepend { DependX, DependY, DependZ };

}  // namespace

ENUM_NAMES(SortDepend, DependX, DependY, DependZ);

namespace {

// Sorts the visuals below it once, each by where it stands on one axis: a step for each centimetre, and the further ones first.
class SortLayerController : public Component {
public:
    float orignPos = 0;
    DrawLayer sort = DrawLayer::Stage;
    SortDepend sortDepend = SortDepend::DependX;

    void OnStarted() override {
        for (Visual* visual : GetObject().AllInChildren<Visual>()) {
            visual->layer = sort;
            visual->SetOrder(RoundToInt((orignPos - visual->GetObject().Position()[static_cast<int>(sortDepend)]) * 100));
        }
    }

    static void Describe(Fields<SortLayerController>& f) {
        f("orignPos", &SortLayerController::orignPos);
        f("sort", &SortLayerController::sort);
        f("sortDepend", &SortLayerController::sortDepend);
    }
};
REGISTER(SortLayerController);

}  // namespace
}  // namespace tallivar
