/*
 * Filters pointer events so that a drag reaches the hooks of derived classes from one finger only.
 * OnBeginDrag claims the finger, OnDrag and OnEndDrag ignore others, and both a normal end and a
 * disabled component go through EndDragAt. The object of the newest drag is shared by all
 * components and blocks further drags, except on objects that allow several at once.
 */
#include "game/spare/Framework/widgets/KeshDragInput.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/places/Canvas.h"
#include "game/common/ScreenPoints.h"

namespace tallivar {
namespace {

struct NewestDrag {
    Ref<SceneObject> object;
};

}  // namespace

void KeshDragInput::Describe(Fields<KeshDragInput>& f) {
    f("autoFindCanvas", &KeshDragInput::autoFindCanvas);
    f("renderCanvas", &KeshDragInput::renderCanvas);
    f("allowMultiDrag", &KeshDragInput::allowMultiDrag);
    f("controlEnable", &KeshDragInput::controlEnable_);
    f.Operation("SetControlEnable", &KeshDragInput::SetControlEnable);
}

SceneObject* KeshDragInput::CurrentDrag() { return The<NewestDrag>().object.Get(); }

void KeshDragInput::OnAwake() {
    if (!autoFindCanvas || !Get<Graphic>()) return;
    // Searches the tree, because a canvas that is created in the same call isn't active yet.
    for (const SceneObject* above = &GetObject(); above; above = above->Parent()) {
        // The loop doesn't stop at the first canvas, so with nested ones the outermost is kept.
        if (Canvas* canvas = above->Get<Canvas>()) renderCanvas = canvas;
    }
}

void KeshDragInput::SetControlEnable(bool enable) {
    // The hook runs only if the value differs from the old one, which `exchange` returns.
    if (std::exchange(controlEnable_, enable) != enable) ControlStateChanged();
}

Vec3 KeshDragInput::GetWorldPos(Vec2 fingerPos) const { return renderCanvas ? Vec3(fingerPos, 0) : ScreenToWorldPos(fingerPos); }

Vec3 KeshDragInput::GetWorldPos(Vec2 fingerPos, const Camera& camera) { return ScreenToWorldPos(fingerPos, &camera); }

Vec2 KeshDragInput::ExchangeToScreenPosition(Vec2 worldPosition) const {
    return renderCanvas ? worldPosition : Vec2(WorldToScreenPos({worldPosition, 0}));
}

void KeshDragInput::OnBeginDrag(const PointerEvent& event) {
    if (!controlEnable_ || finger_ || (CurrentDrag() && !allowMultiDrag)) return;
    finger_ = event.pointer;
    The<NewestDrag>().object = GetObject();
    OnDragBeginHandle(event.position, event.position);
}

void KeshDragInput::OnDrag(const PointerEvent& event) {
    if (finger_ == event.pointer) OnDragMoveHandle(event.position, event.movement);
}

void KeshDragInput::OnEndDrag(const PointerEvent& event) {
    if (finger_ == event.pointer) EndDragAt(event.position);
}

void KeshDragInput::OnDisabled() {
    if (finger_) EndDragAt({});
}

void KeshDragInput::EndDragAt(Vec2 fingerPos) {
    // The finger is released before the hook, so a hook that disables the component doesn't end
    // the drag a second time.
    finger_.reset();
    // With several drags at once, a later one may have taken this place and must keep it.
    if (CurrentDrag() == &GetObject()) The<NewestDrag>().object = nullptr;
    OnDragEndHandle(fingerPos);
}

void KeshDragArea::Describe(Fields<KeshDragArea>& f) {
    f.Base<KeshDragInput>();
    f("offset", &KeshDragArea::offset);
    f("size", &KeshDragArea::size);
}
REGISTER(KeshDragArea);

Bounds KeshDragArea::GetBound() const { return Bounds::Around({Vec2(GetObject().Position()) + offset, 0}, {size, 0}); }

}  // namespace tallivar
