// Small components for the templates of panels.

#include "engine/core/Math.h"
#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Anchors.h"
#include "engine/ui/places/Rect.h"
#include "engine/ui/pointers/PointerEvent.h"
#include "game/presentation/tweens/ObjectTweeners.h"
#include "game/services/panels/PanelCanvas.h"

namespace tallivar {
namespace {

// Can be dragged. If it is released beyond an edge of the screen, it moves back inside.
class AntiDragContent : public RectComponent, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    void OnBeginDrag(const PointerEvent& event) override {
        if (TweenPosition* sliding = Get<TweenPosition>()) sliding->Stop();
        offset_ = Vec2(GetObject().Position()) - event.position;
    }
    void OnDrag(const PointerEvent& event) override { GetObject().SetPosition({event.position + offset_, 0}); }
    void OnEndDrag(const PointerEvent&) override {
        const auto box = GetRect().ScreenBox();
        const Vec2 back = glm::max(-box.min, Vec2(0)) + glm::min(Vec2(The<Screen>().Size()) - box.max, Vec2(0));
        TweenPosition::Begin(GetObject(), 0.2f, GetObject().Position() + Vec3(back, 0), true)->stepsAtOnce = true;
    }

private:
    Vec2 offset_;
};
REGISTER(AntiDragContent);

// Uses one of two pairs of anchors, depending on the device's orientation.
class AntiUIAutoFix : public RectComponent {
public:
    static void Describe(Fields<AntiUIAutoFix>& f) {
        f("horizontalData", &AntiUIAutoFix::horizontalData);
        f("verticalData", &AntiUIAutoFix::verticalData);
    }

    void OnStarted() override {
        const Anchors& anchors = IsLandscapeScreen() ? horizontalData : verticalData;
        GetRect().SetAnchors(anchors.min, anchors.max);
    }

    Anchors horizontalData, verticalData;
};
REGISTER(AntiUIAutoFix);

}  // namespace
}  // namespace tallivar
