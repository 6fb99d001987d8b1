#pragma once

// An endless list made of a few items: a view that is moved behind a window, content that carries the items round, and an area to drag.

#include <array>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/fields/EnumNames.h"
#include "game/Framework/widgets/KeshDragInput.h"

namespace tallivar {

// The object that moves, and the window through which it is seen. The window stays where it is in the parent's space.
class KeshWrapView : public BaseObject {
public:
    Vec2 clipCenter, clipSize{2};
    Event<KeshWrapView&> onClipMove;

    // Moves of up to a millimetre are ignored.
    Vec2 ClipOffset() const { return clipOffset_; }
    void SetClipOffset(Vec2 offset);
    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    // Lower left, upper left, upper right, lower right.
    std::array<Vec3, 4> WorldCorners() const;

    static void Describe(Fields<KeshWrapView>& f);

private:
    Vec2 clipOffset_;
};

// Its children are the items. One that has fallen too far behind the window of the view above jumps to the other end.
class KeshWrapContent : public BaseObject {
public:
    float itemSize = 1;
    // To the right, or else downwards.
    bool isHorizontal = false;
    bool cullContent = true, hideInactive = false;

    // An item has a new place: the item, its number among the items, and the number of the place. Downwards those are 0, -1, -2.
    Event<SceneObject&, int, int> onInitializeItem;

    // Both collect the items anew and set them out from the start.
    virtual void SortBasedOnWrapViewMovement();
    virtual void SortAlphabetically();
    // Each item jumps once at most.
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

// Drags a view along one axis. The list stops where the drag does.
class KeshWrapDragArea : public KeshDragInput {
public:
    enum class Movement { Horizontal, Vertical };

    Movement movement = Movement::Horizontal;
    Ref<KeshWrapView> wrapView;

    static void Describe(Fields<KeshWrapDragArea>& f);

protected:
    virtual void WrapDragBegin() {}
    // With the whole way since the beginning.
    virtual void WrapDragMove(Vec2 movePos) {}

    void OnDragBeginHandle(Vec2 fingerPos, Vec2 startPos) override;
    void OnDragMoveHandle(Vec2 fingerPos, Vec2 delta) override;

private:
    Vec3 fingerAtGrip_, viewAtGrip_;
};
ENUM_NAMES(KeshWrapDragArea::Movement, Horizontal, Vertical);

}  // namespace tallivar
