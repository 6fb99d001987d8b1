#pragma once

// An endless list that reuses a few items. It consists of a view that is moved behind a clip window, content that moves the items to the
// other end, and an area for dragging.

#include <array>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/fields/EnumNames.h"
#include "game/spare/Framework/widgets/KeshDragInput.h"

namespace tallivar {

// The object that is moved, and the clip window through which it is seen. The window keeps its position in the parent's space.
class KeshWrapView : public BaseObject {
public:
    Vec2 clipCenter, clipSize{2};
    Event<KeshWrapView&> onClipMove;

    // How far the clip window, through which the list is seen, has moved, in the units of the list's parent. Changes of up to 0.001 are
    // ignored.
    Vec2 ClipOffset() const { return clipOffset_; }
    void SetClipOffset(Vec2 offset);
    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    // The corners of the clip window in the world: lower left, upper left, upper right, lower right.
    std::array<Vec3, 4> WorldCorners() const;

    static void Describe(Fields<KeshWrapView>& f);

private:
    Vec2 clipOffset_;
};

// Uses its children as items of an endless list. An item that is too far from the visible part of the list jumps to the other end.
class KeshWrapContent : public BaseObject {
public:
    float itemSize = 1;
    // If false, items are arranged downwards.
    bool isHorizontal = false;
    bool cullContent = true, hideInactive = false;

    // Raised when an item has a new position, with the item, its index among the items, and the index of the position. Positions further
    // down have negative indices: 0, -1, -2.
    Event<SceneObject&, int, int> onInitializeItem;

    // Collect the items again, sort them and arrange them from the start.
    virtual void SortBasedOnWrapViewMovement();
    virtual void SortAlphabetically();
    // Moves the items that are too far from the visible part of the list to the other end, each at most once.
    virtual void WrapContent();

    static void Describe(Fields<KeshWrapContent>& f);

protected:
    void OnStart() override;
    virtual void OnMove(KeshWrapView& view) { WrapContent(); }
    virtual void ResetChildPositions();
    virtual void UpdateItem(SceneObject& item, int index);

private:
    int Along() const { return isHorizontal ? 0 : 1; }
    void CollectItems(bool (*comesFirst)(const SceneObject*, const SceneObject*));

    Ref<KeshWrapView> view_;
    std::vector<Ref<SceneObject>> items_;
    bool isFirstTime_ = true;
};

// Drags a view along one axis. There is no movement after the drag.
class KeshWrapDragArea : public KeshDragInput {
public:
    enum class Movement { Horizontal, Vertical };

    Movement movement = Movement::Horizontal;
    Ref<KeshWrapView> wrapView;

    static void Describe(Fields<KeshWrapDragArea>& f);

protected:
    virtual void WrapDragBegin() {}
    // Called with the whole distance since the beginning of the drag.
    virtual void WrapDragMove(Vec2 movePos) {}

    void OnDragBeginHandle(Vec2 fingerPos, Vec2 startPos) override;
    void OnDragMoveHandle(Vec2 fingerPos, Vec2 delta) override;

private:
    Vec3 fingerAtGrip_, viewAtGrip_;
};
ENUM_NAMES(KeshWrapDragArea::Movement, Horizontal, Vertical);

}  // namespace tallivar
