#pragma once

#include "engine/assets/Layers.h"
#include "engine/core/Event.h"
#include "game/spare/Framework/widgets/KeshDragInput.h"

namespace tallivar {

class FlatCollider;

// Moves an object, or a copy of it, with the pointer, and reports over which flat collider it is held and dropped. A dropped object stays
// where it is; a copy is destroyed.
class KeshDragAndDrop : public KeshDragInput {
public:
    // The dragged object. The default is the component's own. If `useOffset` is set, the object keeps its distance from the pointer.
    // Otherwise it jumps to the pointer.
    Ref<SceneObject> dragTarget;
    SceneObject& DragTransform() const { return dragTarget ? *dragTarget : GetObject(); }
    bool cloneOnDrag = false, useOffset = true;
    void ResetToOriginalPos();

    // The layers of possible drop targets, which need a flat collider. The nearest one under the pointer counts. On release, it is the one
    // at the screen position of `checkAnchor` instead, if that is set.
    LayerMask dropLayerMask = LayerMask::All();
    Ref<SceneObject> checkAnchor;
    SceneObject* GetObjectByScreenPos(Vec2 screenPos) const;

    // This collider is disabled while dragging, so that the object can't be dropped on itself. Without one, those of the dragged object
    // are.
    Ref<FlatCollider> dragColl;
    void SetColliderEnable(bool enable);

    // Events of a drag. Each is raised after its hook.
    Event<> onDragBegin, onDrag, onDragEnd;
    // Raise the events, for templates, which can only call operations.
    void OnDragStart() { onDragBegin.Raise(); }
    void OnDragMove() { onDrag.Raise(); }
    void OnDragEnd() { onDragEnd.Raise(); }

    static void Describe(Fields<KeshDragAndDrop>& f);

protected:
    // Called during a drag. `to` is the object over which `from` is held or dropped, or null if there is none.
    virtual void DragBegin(SceneObject& from) {}
    virtual void DragMove(SceneObject& from, SceneObject* to) {}
    virtual void DragEnd(SceneObject& from, SceneObject* to) {}

    void OnAwake() override;
    void OnDragBeginHandle(Vec2 fingerPos, Vec2 startPos) override;
    void OnDragMoveHandle(Vec2 fingerPos, Vec2 delta) override;
    void OnDragEndHandle(Vec2 fingerPos) override;

private:
    Ref<SceneObject> carried_;
    Vec3 grip_, originalPos_;
};

}  // namespace tallivar
