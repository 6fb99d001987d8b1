#pragma once

#include <optional>

#include "engine/core/Ref.h"
#include "engine/core/fields/EnumNames.h"
#include "game/common/Numerics.h"

namespace tallivar {

// Groups of objects with a time scale of their own. They can be combined with "|".
enum class TimeScaleTag { All = -1, None = 0, Default = 1, GameObj = 2, UI = 4, FX = 8, Motor = 16 };
ENUM_NAMES(TimeScaleTag, All, None, Default, GameObj, UI, FX, Motor);

constexpr TimeScaleTag operator|(TimeScaleTag a, TimeScaleTag b) {
    return static_cast<TimeScaleTag>(static_cast<int>(a) | static_cast<int>(b));
}

// An Object that moves or animates with its own time scale. `Tag` is the group to which it belongs.
class ITimeScaleObj {
public:
    virtual TimeScaleTag Tag() const = 0;
    virtual ITimeScaleObj* RootTSO() { return nullptr; }

    // The object's own time scale, and its speed, which is that scale multiplied by its group's
    virtual FloatPriorityNumeric& TimeScale() { return timeScale_; }
    virtual float TimeScaleRate();

    // Overrides the object's own time scale, which is multiplied by that of its group. The override with the highest priority counts, and
    // an empty value removes the one of this priority. Subclasses override this function to apply the new speed to what they control: it is
    // also called with an empty value and the priority -1 whenever the group's time scale may have changed.
    virtual void SetTimeScale(std::optional<float> scale, int priority) { TimeScale().SetCoverValue(scale, priority); }

    // Registers the object with its group, unless `CheckInit` returns false. Also removes the override of the object's own time scale that
    // has the lowest priority, 0.
    virtual void TimeScaleInit();
    virtual bool CheckInit() const { return true; }
    // Unregisters the object from the group with which it was registered, even if `Tag` has changed. Destroying it does the same.
    virtual void TimeScaleRemove();

protected:
    ITimeScaleObj() = default;
    ITimeScaleObj(const ITimeScaleObj& other) : timeScale_(other.timeScale_) {}
    ~ITimeScaleObj() = default;

private:
    friend class TimeScaleManager;

    FloatPriorityNumeric timeScale_{1};
    std::optional<TimeScaleTag> joinedTag_;
};

// Slows down, speeds up or freezes a single object, all objects of certain groups, or the whole game. Each cause overrides the time scale
// with its own priority from 0 to 8, and the highest one counts. An empty value removes the override.
class TimeScaleManager {
public:
    static constexpr TimeScaleTag GameplayTags = TimeScaleTag::GameObj | TimeScaleTag::FX | TimeScaleTag::Motor;

    // Overrides the time scale of each group in `tags` that has registered objects, until its last object is unregistered. The highest
    // priority counts, and an empty scale removes the override.
    static void SetTimeScale(TimeScaleTag tags, std::optional<float> scale, int priority);
    static void SetGameplayTimeScale(std::optional<float> scale, int priority) { SetTimeScale(GameplayTags, scale, priority); }
    static void SetTimeScale(Ref<ITimeScaleObj> object, std::optional<float> scale, int priority);
    // Overrides the engine's time scale, which affects the whole game. The highest priority counts, and an empty scale removes the
    // override.
    static void SetTimeScale(std::optional<float> scale, int priority);

    // The resulting time scale of a group, and of the whole game. It is 1 without overrides
    static float TagScale(TimeScaleTag tag);
    static float ProjectTimeScale();

    // Registered objects. They normally use `TimeScaleInit` and `TimeScaleRemove` instead of these
    static void AddTimeScaleObj(Ref<ITimeScaleObj> object);
    static void RemoveTimeScaleObj(Ref<ITimeScaleObj> object);
    static void ClearNullObj();
    static int ObjectCount(TimeScaleTag tag);
};

}  // namespace tallivar
