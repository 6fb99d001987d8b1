#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

enum class RollObjectEventType { Last, Next, End };
enum class RollObjectState { Max, Min, Normal };

// A vertical drum, like a digit of a mechanical counter. It moves towards a target and repeats its items endlessly. The index belongs to
// the target, not to the current position.
class RollObject : public Component {
public:
    // The drum, whose children are the items, and a background that moves with it and repeats after `bgReSetSize` units.
    Ref<SceneObject> digiParent, bg;
    float spacing = 1;
    int bgReSetSize = 0;

    int Index() const { return index_; }
    // Moves to this item at once, without an event.
    void SetIndex(int index);
    // The end that the last movement has reached, if any.
    RollObjectState RollObjectStateing() const { return state_; }

    // Movements, by whole items or freely. OnEnd moves to the nearest item.
    void Last() { AddYSize(spacing); }
    void Next() { AddYSize(-spacing); }
    void AddYSize(float size) { goal_.y += size; }
    void AddSize(Vec3 size) { goal_ += size; }
    void OnEnd();

    // Raised just before the index changes, and at the end of a movement. The second one is for templates, and isn't raised while the
    // component is disabled.
    Event<RollObjectEventType> OnRollObjectEvent, rollObjectEvent;

    void OnCreated() override;
    void OnFrame() override;
    static void Describe(Fields<RollObject>& f);

private:
    void CarryItemsRound();
    void FollowGoalWithIndex();
    void Tell(RollObjectEventType what);

    std::vector<Ref<SceneObject>> items_;
    Vec3 goal_;
    int index_ = 0;
    bool isChanging_ = false;
    RollObjectState state_ = RollObjectState::Max;
};

}  // namespace tallivar
