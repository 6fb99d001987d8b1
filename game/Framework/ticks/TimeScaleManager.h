#pragma once

#include <optional>

#include "engine/core/Ref.h"
#include "engine/core/fields/EnumNames.h"
#include "game/common/Numerics.h"

namespace tallivar {

// The kinds of thing that have a clock of their own. Several can be joined with "|".
enum class TimeScaleTag { All = -1, None = 0, Default = 1, GameObj = 2, UI = 4, FX = 8, Motor = 16 };
ENUM_NAMES(TimeScaleTag, All, None, Default, GameObj, UI, FX, Motor);

constexpr TimeScaleTag operator|(TimeScaleTag a, TimeScaleTag b) {
    return static_cast<TimeScaleTag>(static_cast<int>(a) | static_cast<int>(b));
}

// An Object that moves or animates on its own clock. Its rate is its own time scale times that of its tag.
class ITimeScaleObj {
public:
    virtual TimeScaleTag Tag() const = 0;
    virtual ITimeScaleObj* RootTSO() { return nullptr; }

    // Its own value, and what it comes to
    virtual FloatPriorityNumeric& TimeScale() { return timeScale_; }
    virtual float TimeScaleRate();

    // Sets a cover on its own value, or with no value takes it off. Override this to hand the new rate on to what the object drives:
    // it is also called, with no value and the priority -1, whenever the tag's value may have changed.
    virtual void SetTimeScale(std::optional<float> scale, int priority) { TimeScale().SetCoverValue(scale, priority); }

    // Joins its tag, unless `CheckInit` says no, and takes off its own cover of priority 0.
    virtual void TimeScaleInit();
    virtual bool CheckInit() const { return true; }
    // Leaves the tag it joined, whatever `Tag` says by now. So does dying.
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

// Slows down, speeds up or freezes one object, all of some tags, or the whole game. Each source covers the time scale at a priority of
// its own, 0 to 8, and the highest one decides; no value takes that source's cover off again.
class TimeScaleManager {
public:
    static constexpr TimeScaleTag GameplayTags = TimeScaleTag::GameObj | TimeScaleTag::FX | TimeScaleTag::Motor;

    // Covers each tag that lies wholly within `tags` and has live objects now. A tag's covers go with the last of its objects.
    static void SetTimeScale(TimeScaleTag tags, std::optional<float> scale, int priority);
    static void SetGameplayTimeScale(std::optional<float> scale, int priority) { SetTimeScale(GameplayTags, scale, priority); }
    static void SetTimeScale(Ref<ITimeScaleObj> object, std::optional<float> scale, int priority);
    // Covers the engine's own time scale.
    static void SetTimeScale(std::optional<float> scale, int priority);

    // What the covers come to; 1 where there are none
    static float TagScale(TimeScaleTag tag);
    static float ProjectTimeScale();

    // Who has joined. Objects usually come and go by `TimeScaleInit` and `TimeScaleRemove`
    static void AddTimeScaleObj(Ref<ITimeScaleObj> object);
    static void RemoveTimeScaleObj(Ref<ITimeScaleObj> object);
    static void ClearNullObj();
    static int ObjectCount(TimeScaleTag tag);
};

}  // namespace tallivar
