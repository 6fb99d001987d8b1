#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

enum class RollObjectEventType { Last, Next, End };
enum class RollObjectState { Max, Min, Normal };

// An upright drum, like one digit of a counter. It is given a goal, glides after it, and carries its items round without end.
// The index follows the goal, not the drum.
class RollObject : public Component {
public:
    // The drum, whose children are the items; and a background that turns with it and repeats after so many units.
    Ref<SceneObject> digiParent, bg;
    float spacing = 1;
    int bgReSetSize = 0;

    int Index() const { return index_; }
    // Jumps there, without an event.
    void SetIndex(int index);
    // Which end the last roll has led to, if any.
    RollObjectState RollObjectStateing() const { return state_; }

    // A roll, by whole items or freely; OnEnd settles it on the nearest item.
    void Last() { AddYSize(spacing); }
    void Next() { AddYSize(-spacing); }
    void AddYSize(float size) { goal_.y += size; }
    void AddSize(Vec3 size) { goal_ += size; }
    void OnEnd();

    // Just before the index changes, and at the end of a roll. The second is for templates, and is silent while it is switched off.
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
