#pragma once

#include <optional>

#include "game/Framework/widgets/KeshUIInput.h"

namespace tallivar {

class Camera;
class Canvas;

// Base of things that can be dragged by one pointer at a time. A drag belongs to the pointer that began it. While it lasts, no other drag
// can begin, except on objects that allow it.
class KeshDragInput : public KeshUIInput {
public:
    // The object of the latest drag until its end.
    static SceneObject* CurrentDrag();
    bool allowMultiDrag = false;

    // If false, no drag can begin; a running one continues.
    bool ControlEnable() const { return controlEnable_; }
    void SetControlEnable(bool enable);

    // With a canvas, dragging works in the interface; without one, in the world's plane z = 0. By default it uses the canvas of its own
    // graphic.
    Ref<Canvas> renderCanvas;
    bool autoFindCanvas = false;
    Vec3 GetWorldPos(Vec2 fingerPos) const;
    static Vec3 GetWorldPos(Vec2 fingerPos, const Camera& camera);
    Vec2 ExchangeToScreenPosition(Vec2 worldPosition) const;

    void OnDisabled() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    static void Describe(Fields<KeshDragInput>& f);

protected:
    // Called during a drag, with positions in pixels. A drag that is interrupted because the component is disabled ends at (0, 0).
    virtual void OnDragBeginHandle(Vec2 fingerPos, Vec2 startPos) {}
    virtual void OnDragMoveHandle(Vec2 fingerPos, Vec2 delta) {}
    virtual void OnDragEndHandle(Vec2 fingerPos) {}
    virtual void ControlStateChanged() {}

    void OnAwake() override;

private:
    void EndDragAt(Vec2 fingerPos);

    bool controlEnable_ = true;
    std::optional<int> finger_;
};

// A rectangle around its object that limits where other objects can be dragged.
class KeshDragArea : public KeshDragInput {
public:
    Vec2 offset, size;

    Bounds GetBound() const;
    Vec2 RestricInRect(Vec2 pos) const { return GetBound().Nearest({pos, 0}); }
    static void Describe(Fields<KeshDragArea>& f);
};

}  // namespace tallivar
