/*
 * Computes time scales on three levels: for single objects, for groups of objects with the same
 * tag, and for the whole game. Objects join the group of their tag in `TimeScaleInit`. An override
 * for some tags is stored in each matching group, after which the group's objects are told to
 * apply their speed again. References to destroyed objects turn null and are sorted out along the
 * way.
 */
#include "game/Framework/ticks/TimeScaleManager.h"

#include <deque>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Time.h"
#include "game/common/SimplePool.h"

namespace tallivar {
namespace {

struct TagGroup {
    bool HasLiveObject() const {
        return std::ranges::any_of(objects, [](const RefBase& object) { return static_cast<bool>(object); });
    }
    void DropTheDead() {
        std::erase_if(objects, [](const RefBase& object) { return !object; });
        if (objects.empty()) scale.ClearModifier();
    }

    TimeScaleTag tag;
    FloatPriorityNumeric scale{1};
    std::vector<Ref<ITimeScaleObj>> objects;
};

struct TimeScales {
    TagGroup* Find(TimeScaleTag tag) {
        const auto found = std::ranges::find(groups, tag, &TagGroup::tag);
        return found == groups.end() ? nullptr : &*found;
    }

    // In the order of their first objects. A deque, because moving the values would lose their overrides.
    std::deque<TagGroup> groups;
    FloatPriorityNumeric project{1};
};

// True if `tags` contains every bit of `tag`. `GameplayTags` is 2 | 8 | 16 = 26: tag 2 lies within
// it, since 2 | 26 is 26, but tag 4 doesn't, since 4 | 26 is 30.
bool LiesWithin(TimeScaleTag tag, TimeScaleTag tags) { return (tag | tags) == tags; }

// Sets the override of priority 0 for some tags, for use by events in templates.
class TimeScaleController : public Component {
public:
    static void Describe(Fields<TimeScaleController>& f) {
        f("tags", &TimeScaleController::tags);
        f("scale", &TimeScaleController::scale);
        f.Operation("SetTimeScale", &TimeScaleController::SetTimeScale);
    }

    void SetTimeScale() { TimeScaleManager::SetTimeScale(tags, scale, 0); }

    TimeScaleTag tags = TimeScaleTag::None;
    float scale = 1;
};
REGISTER(TimeScaleController);

}  // namespace

// Both scales multiply: 0.5 for the object and 0.5 for its group give 0.25.
float ITimeScaleObj::TimeScaleRate() { return TimeScale().FinalValue() * TimeScaleManager::TagScale(Tag()); }

void ITimeScaleObj::TimeScaleInit() {
    if (CheckInit()) TimeScaleManager::AddTimeScaleObj(this);
    // This also runs for objects that `CheckInit` keeps out. It comes after joining, so that a
    // subclass can apply the scale that the group already has.
    SetTimeScale(std::nullopt, 0);
}

void ITimeScaleObj::TimeScaleRemove() { TimeScaleManager::RemoveTimeScaleObj(this); }

void TimeScaleManager::SetTimeScale(TimeScaleTag tags, std::optional<float> scale, int priority) {
    ClearNullObj();
    Scratch<Ref<ITimeScaleObj>> reached;
    for (TagGroup& group : The<TimeScales>().groups) {
        if (group.objects.empty() || !LiesWithin(group.tag, tags)) continue;
        group.scale.SetCoverValue(scale, priority);
        reached->insert(reached->end(), group.objects.begin(), group.objects.end());
    }
    // The objects were collected first, because an overridden `SetTimeScale` may add or remove
    // objects and so change the groups.
    for (const Ref<ITimeScaleObj>& object : reached) SetTimeScale(object, std::nullopt, -1);
}

void TimeScaleManager::SetTimeScale(Ref<ITimeScaleObj> object, std::optional<float> scale, int priority) {
    if (object) object->SetTimeScale(scale, priority);
}

void TimeScaleManager::SetTimeScale(std::optional<float> scale, int priority) {
    The<TimeScales>().project.SetCoverValue(scale, priority);
    Time::SetScale(ProjectTimeScale());
}

float TimeScaleManager::TagScale(TimeScaleTag tag) {
    const TagGroup* group = The<TimeScales>().Find(tag);
    return group ? group->scale.FinalValue() : 1;
}

float TimeScaleManager::ProjectTimeScale() { return The<TimeScales>().project.FinalValue(); }

void TimeScaleManager::AddTimeScaleObj(Ref<ITimeScaleObj> object) {
    if (!object || object->joinedTag_) return;
    const TimeScaleTag tag = object->joinedTag_.emplace(object->Tag());
    TagGroup* group = The<TimeScales>().Find(tag);
    if (!group) group = &The<TimeScales>().groups.emplace_back(tag);
    // Dead references are sorted out only when the list would have to grow, or when none is alive,
    // so that old overrides don't reach the newcomer.
    if (group->objects.size() == group->objects.capacity() || !group->HasLiveObject()) group->DropTheDead();
    group->objects.push_back(object);
}

void TimeScaleManager::RemoveTimeScaleObj(Ref<ITimeScaleObj> object) {
    if (!object || !object->joinedTag_) return;
    // The tag from joining counts, not the current `Tag`. `Find` succeeds because groups are never
    // taken out of the deque.
    TagGroup& group = *The<TimeScales>().Find(*std::exchange(object->joinedTag_, std::nullopt));
    std::erase(group.objects, object);
    if (!group.HasLiveObject()) group.DropTheDead();
}

void TimeScaleManager::ClearNullObj() {
    for (TagGroup& group : The<TimeScales>().groups) group.DropTheDead();
}

int TimeScaleManager::ObjectCount(TimeScaleTag tag) {
    ClearNullObj();
    const TagGroup* group = The<TimeScales>().Find(tag);
    return group ? static_cast<int>(group->objects.size()) : 0;
}

}  // namespace tallivar
