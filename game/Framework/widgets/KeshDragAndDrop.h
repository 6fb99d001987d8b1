#pragma once

#include "engine/assets/Layers.h"
#include "engine/core/Event.h"
#include "game/Framework/widgets/KeshDragInput.h"

namespace tallivar {

class FlatCollider;

// Carries an object, or a copy of it, under the pointer, and tells over which flat collider it is held and let go.
// What was dropped stays where it fell; a copy is destroyed.
class KeshDragAndDrop : public KeshDragInput {
public:
    // What is carried: its own object, unless another is named. With the offset it hangs where it was gripped.
    Ref<SceneObject> dragTarget;
    SceneObject& DragTransform() const { return dragTarget ? *dragTarget : GetObject(); }
    bool cloneOnDrag = false, useOffset = true;
    void ResetToOriginalPos();

    // Where it lands: under the anchor if there is one, else under the pointer.
    LayerMask dropLayerMask = LayerMask::All();
    Ref<SceneObject> checkAnchor;
    SceneObject* GetObjectByScreenPos(Vec2 screenPos) const;

    // While it is carried this collider is off, or without one those of the carried object: it must not land on itself.
    Ref<FlatCollider> dragColl;
    void SetColliderEnable(bool enable);

    // Each after its hook.
    Event<> onDragBegin, onDrag, onDragEnd;
    // For templates, which can call operations but not raise events.
    void OnDragStart() { onDragBegin.Raise(); }
    void OnDragMove() { onDrag.Raise(); }
    void OnDragEnd() { onDragEnd.Raise(); }

    static void Describe(Fields<KeshDragAndDrop>& f);

protected:
    // `to` is null over nothing.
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
