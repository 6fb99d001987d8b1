#pragma once

#include <optional>

#include "game/Framework/widgets/KeshUIInput.h"

namespace tallivar {

class Camera;
class Canvas;

// Something that one pointer at a time can drag. A drag belongs to the pointer that began it, and while it lasts no other begins
// anywhere, except on things that allow that.
class KeshDragInput : public KeshUIInput {
public:
    // The object on which the newest drag began, until that has ended.
    static SceneObject* CurrentDrag();
    bool allowMultiDrag = false;

    // Off, no drag begins; one that is under way goes on.
    bool ControlEnable() const { return controlEnable_; }
    void SetControlEnable(bool enable);

    // With a canvas it is dragged across the interface, without one across the world's plane z = 0. It can find that of its own graphic.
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
    // In pixels. A drag that is cut short by switching off ends at (0, 0).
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

// A rectangle around its object, within which others keep what is dragged.
class KeshDragArea : public KeshDragInput {
public:
    Vec2 offset, size;

    Bounds GetBound() const;
    Vec2 RestricInRect(Vec2 pos) const { return GetBound().Nearest({pos, 0}); }
    static void Describe(Fields<KeshDragArea>& f);
};

}  // namespace tallivar
