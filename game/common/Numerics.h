#pragma once

// The game's stats. Each has a base value and modifiers, which are added by buffs, skills and affixes.
//
//     FloatNumeric speed{10};                  // a member of the character
//     FloatModifierMulti haste{1.2f};          // a member of the buff
//     speed.AddModifier(haste);                // speed.FinalValue() is 12 until the buff removes it or is destroyed
//
// A stat doesn't own its modifiers. Whichever is destroyed first is removed from the other. After changing a modifier's value, call
// `AddRefreshDirty` on the stat.

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"

namespace tallivar {

class AnyNumeric;

// The kinds of modifiers of a stat, in the order in which it stores them. `Cover` replaces the value that `Add` and `Multi` have changed.
// `FinalMulti` is applied last, even to a value from `Cover`.
enum class ModifierKind : std::uint8_t { Add, Multi, FinalMulti, Cover };

// Common base of all modifiers, which knows the stats that use them. Copying a modifier copies only its value. Moving it also makes the
// stats use the new one, so modifiers, and the buffs they belong to, may be stored in a list that grows and shrinks.
class AnyModifier {
public:
    ModifierKind Kind() const { return kind_; }

    // A disabled modifier remains in the lists of its stats but has no effect.
    bool enable = true;

protected:
    explicit AnyModifier(ModifierKind kind) : kind_(kind) {}
    AnyModifier(const AnyModifier& other) : enable(other.enable), kind_(other.kind_) {}
    AnyModifier(AnyModifier&& other) noexcept;
    AnyModifier& operator=(const AnyModifier& other);
    AnyModifier& operator=(AnyModifier&& other) noexcept;
    ~AnyModifier();

private:
    friend AnyNumeric;
    void TakePlacesOf(AnyModifier& other);
    void LeaveAll();
    void HeldBy(AnyNumeric& numeric);
    void DroppedBy(AnyNumeric& numeric);

    ModifierKind kind_;
    // Nearly every modifier is used by only one stat. That case must not allocate.
    AnyNumeric* holder_ = nullptr;
    std::vector<AnyNumeric*> furtherHolders_;
};

// A modifier for stats of type T. Its only subclasses are the four below.
template <class T>
class ModifierBase : public AnyModifier {
protected:
    using AnyModifier::AnyModifier;
};

template <class T>
class ModifierAdd final : public ModifierBase<T> {
public:
    explicit ModifierAdd(T value = {}) : ModifierBase<T>(ModifierKind::Add), addValue(value) {}
    T addValue;
};

// Multiplies a stat. For a float or int stat, the differences to 1 are added up: 1.2 twice gives 1.4, 1.2 and 0.5 give 0.7. An int stat
// ignores factors below 1. The default factor is 0, which turns a float stat into 0, so always set it.
template <class T>
class ModifierMulti final : public ModifierBase<T> {
public:
    using Rate = std::conditional_t<std::is_same_v<T, int>, float, T>;
    explicit ModifierMulti(Rate value = {}) : ModifierBase<T>(ModifierKind::Multi), rate(value) {}
    Rate rate;
};

// Multiplies the stat after all other modifiers, even if a `ModifierCover` has replaced its value. Several of these multiply each other.
class FloatModifierFinalMulti final : public ModifierBase<float> {
public:
    explicit FloatModifierFinalMulti(float value = 1) : ModifierBase(ModifierKind::FinalMulti), rate(value) {}
    float rate;
};

// Replaces the stat's value with `coverValue`, or with the base value if that is empty. Of several, the one that was added last counts.
template <class T>
class ModifierCover final : public ModifierBase<T> {
public:
    explicit ModifierCover(std::optional<T> value = {}) : ModifierBase<T>(ModifierKind::Cover), coverValue(value) {}
    std::optional<T> coverValue;
};

// Common base of all stats. It stores the modifiers, and whether the last result is out of date.
class AnyNumeric {
public:
    AnyNumeric(const AnyNumeric&) = delete;
    AnyNumeric& operator=(const AnyNumeric&) = delete;

    void AddRefreshDirty() { needRefresh_ = true; }
    void ClearModifier();

    Event<> OnModifierChanged;
    // Raised when the value has changed. This only happens when it is next read, because it is calculated then.
    mutable Event<> onValueChanged;

protected:
    AnyNumeric() = default;
    ~AnyNumeric();

    void Add(AnyModifier& modifier);
    bool Remove(AnyModifier& modifier);
    bool Holds(const AnyModifier& modifier) const;

    // Returns the modifiers, sorted by kind, and within a kind in the order of adding.
    const std::vector<AnyModifier*>& Modifiers() const { return modifiers_; }

    mutable bool needRefresh_ = true;

private:
    friend AnyModifier;
    void DropAll();

    std::uint8_t kindsEverAdded_ = 0;
    std::vector<AnyModifier*> modifiers_;
};

// A stat of type T. Copying it copies only the base value.
template <class T>
class NumericBase : public AnyNumeric {
public:
    NumericBase() = default;
    explicit NumericBase(T value) : baseValue(value) {}
    NumericBase(const NumericBase& other) : AnyNumeric(), baseValue(other.baseValue) {}
    NumericBase& operator=(const NumericBase& other) {
        SetBaseValue(other.baseValue);
        return *this;
    }

    T BaseValue() const { return baseValue; }
    void SetBaseValue(T value) {
        baseValue = value;
        AddRefreshDirty();
    }
    T FinalValue() const {
        if (needRefresh_) Calculation();
        return finalValue_;
    }
    void Calculation() const;
    // Returns what the value would be without these modifiers. The stat itself doesn't change, and no event is raised.
    T ValueWithout(std::span<const ModifierBase<T>* const> left) const;

    // Sets a function that gets every calculated value and returns the one to use, for instance to keep it within limits. It applies from
    // the next calculation on.
    void SetLimiter(std::function<T(T)> limiter) {
        limiter_ = std::move(limiter);
        limiterIsNew_ = true;
    }

    // Adds a modifier. Does nothing if this stat already has it.
    void AddModifier(ModifierBase<T>& modifier) { Add(modifier); }
    bool RemoveModifier(ModifierBase<T>& modifier) { return Remove(modifier); }
    bool ContainsModifier(const ModifierBase<T>& modifier) const { return Holds(modifier); }

    static void Describe(Fields<NumericBase>& f) { f("baseValue", &NumericBase::BaseValue, &NumericBase::SetBaseValue); }

    T baseValue{};

private:
    mutable T finalValue_{};
    mutable bool limiterIsNew_ = false;
    std::function<T(T)> limiter_;
};

// A float whose base value can be replaced, by several causes at once. Each uses one of nine priorities, and the replacement with the
// highest one counts. Used for time scales.
class FloatPriorityNumeric {
public:
    static constexpr int priorityCount = 9;

    FloatPriorityNumeric() = default;
    explicit FloatPriorityNumeric(float value) : baseValue_(value) {}
    FloatPriorityNumeric(const FloatPriorityNumeric& other) : baseValue_(other.baseValue_) {}
    FloatPriorityNumeric& operator=(const FloatPriorityNumeric& other);

    static void Describe(Fields<FloatPriorityNumeric>& f);

    float BaseValue() const { return baseValue_; }
    void SetBaseValue(float value);
    float FinalValue() const {
        if (needRefresh_) Calculation();
        return finalValue_;
    }

    // Replaces the base value with this priority, or removes that replacement if `scale` is empty. Of several, the one with the highest
    // priority counts. Does nothing if the priority isn't from 0 to 8.
    void SetCoverValue(std::optional<float> scale, int priority);
    void ClearModifier();

    // Raised when the value is read for the first time after a change.
    mutable Event<> onValueChanged;

private:
    void Calculation() const;

    mutable bool needRefresh_ = true;
    mutable float finalValue_ = 0;
    float baseValue_ = 0;
    std::array<std::optional<float>, priorityCount> covers_;
};

using FloatNumeric = NumericBase<float>;
using FloatModifier = ModifierBase<float>;
using FloatModifierAdd = ModifierAdd<float>;
using FloatModifierMulti = ModifierMulti<float>;
using FloatModifierCover = ModifierCover<float>;

using IntNumeric = NumericBase<int>;
using IntModifier = ModifierBase<int>;
using IntModifierAdd = ModifierAdd<int>;
using IntModifierMulti = ModifierMulti<int>;
using IntModifierCover = ModifierCover<int>;

using Vector2Numeric = NumericBase<Vec2>;
using Vector2Modifier = ModifierBase<Vec2>;
using Vector2ModifierAdd = ModifierAdd<Vec2>;
using Vector2ModifierMulti = ModifierMulti<Vec2>;
using Vector2ModifierCover = ModifierCover<Vec2>;

using Vector3Numeric = NumericBase<Vec3>;
using Vector3Modifier = ModifierBase<Vec3>;
using Vector3ModifierAdd = ModifierAdd<Vec3>;
using Vector3ModifierMulti = ModifierMulti<Vec3>;
using Vector3ModifierCover = ModifierCover<Vec3>;

using Vector4Numeric = NumericBase<Vec4>;
using Vector4Modifier = ModifierBase<Vec4>;
using Vector4ModifierAdd = ModifierAdd<Vec4>;
using Vector4ModifierMulti = ModifierMulti<Vec4>;
using Vector4ModifierCover = ModifierCover<Vec4>;

using Vector2IntNumeric = NumericBase<Vec2Int>;
using Vector2IntModifier = ModifierBase<Vec2Int>;
using Vector2IntModifierAdd = ModifierAdd<Vec2Int>;
using Vector2IntModifierMulti = ModifierMulti<Vec2Int>;
using Vector2IntModifierCover = ModifierCover<Vec2Int>;

using Vector3IntNumeric = NumericBase<Vec3Int>;
using Vector3IntModifier = ModifierBase<Vec3Int>;
using Vector3IntModifierAdd = ModifierAdd<Vec3Int>;
using Vector3IntModifierMulti = ModifierMulti<Vec3Int>;
using Vector3IntModifierCover = ModifierCover<Vec3Int>;

}  // namespace tallivar
