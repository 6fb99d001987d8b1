/*
 * Calculates stats on demand. Adding or removing a modifier sets `needRefresh_`, and the next
 * `FinalValue` runs `Calculation`, which folds the modifiers into the base value with the `Result`
 * overload for the stat's type, applies the limiter and raises `onValueChanged`. A stat and its
 * modifiers point at each other, so both sides must be updated together. `FloatPriorityNumeric`
 * works without modifiers and keeps one slot per priority instead.
 */
#include "game/common/Numerics.h"

#include <algorithm>
#include <limits>

#include "engine/core/fields/Fields.h"
#include "game/common/SimplePool.h"

namespace tallivar {
namespace {

using Modifiers = std::vector<AnyModifier*>;

constexpr float largestFloat = std::numeric_limits<float>::max();
constexpr float intRange = 2147483648.f;

// The cast relies on `kind` and `Modifier` belonging together, so a caller must pass a matching
// pair.
template <class Modifier, class Visit>
void ForEachEnabled(const Modifiers& modifiers, ModifierKind kind, Visit visit) {
    for (const AnyModifier* modifier : modifiers) {
        if (modifier->Kind() == kind && modifier->enable) visit(static_cast<const Modifier&>(*modifier));
    }
}

template <class T>
T Covered(T value, T base, const Modifiers& modifiers) {
    ForEachEnabled<ModifierCover<T>>(modifiers, ModifierKind::Cover, [&](auto& cover) { value = cover.coverValue.value_or(base); });
    return value;
}

// The rate is clamped after each modifier, so their order matters if it would fall below 0.
float Result(float base, const Modifiers& modifiers) {
    // Base 10, an added 5, rates 1.2 and 1.5 and a final rate of 2 give 1.7 * 15 * 2 = 51. A cover
    // of 8 would replace the 25.5, which gives 16.
    float sum = 0, rate = 1, finalRate = 1;
    ForEachEnabled<FloatModifierAdd>(modifiers, ModifierKind::Add, [&](auto& add) { sum += add.addValue; });
    ForEachEnabled<FloatModifierMulti>(modifiers, ModifierKind::Multi,
                                       [&](auto& multi) { rate = Clamp(rate + multi.rate - 1, 0.f, largestFloat); });
    ForEachEnabled<FloatModifierFinalMulti>(modifiers, ModifierKind::FinalMulti,
                                            [&](auto& multi) { finalRate = Clamp(finalRate * multi.rate, 0.f, largestFloat); });
    return finalRate * Covered(rate * (base + sum), base, modifiers);
}

// Saturates, because casting a float outside the range of int is undefined behaviour. NaN fails
// both comparisons and becomes the smallest int.
int Truncated(float value) {
    if (value >= intRange) return std::numeric_limits<int>::max();
    return value > -intRange ? static_cast<int>(value) : std::numeric_limits<int>::min();
}

// Integer stats are never scaled down: rates below 1 have no effect. Their sum wraps on overflow.
int Result(int base, const Modifiers& modifiers) {
    unsigned sum = base;
    float rate = 1;
    ForEachEnabled<IntModifierAdd>(modifiers, ModifierKind::Add, [&](auto& add) { sum += add.addValue; });
    ForEachEnabled<IntModifierMulti>(modifiers, ModifierKind::Multi, [&](auto& multi) { rate += Clamp(multi.rate - 1, 0.f, intRange); });
    return Covered(Truncated(rate * static_cast<float>(static_cast<int>(sum))), base, modifiers);
}

// The rates of vectors are multiplied. Integer vectors wrap on overflow.
template <int N, class Part>
glm::vec<N, Part> Result(glm::vec<N, Part> base, const Modifiers& modifiers) {
    using Vector = glm::vec<N, Part>;
    using Working = glm::vec<N, std::conditional_t<std::is_integral_v<Part>, unsigned, Part>>;
    // Integer parts are calculated as unsigned, where wrapping is defined. Converting back
    // restores negative results, so -2 times 3 is still -6.
    Working value(base);
    ForEachEnabled<ModifierAdd<Vector>>(modifiers, ModifierKind::Add, [&](auto& add) { value += Working(add.addValue); });
    ForEachEnabled<ModifierMulti<Vector>>(modifiers, ModifierKind::Multi, [&](auto& multi) { value *= Working(multi.rate); });
    return Covered(Vector(value), base, modifiers);
}

std::uint8_t BitOf(ModifierKind kind) { return 1 << static_cast<int>(kind); }

}  // namespace

AnyModifier::AnyModifier(AnyModifier&& other) noexcept : kind_(other.kind_) { TakePlacesOf(other); }

AnyModifier& AnyModifier::operator=(const AnyModifier& other) {
    enable = other.enable;
    return *this;
}

AnyModifier& AnyModifier::operator=(AnyModifier&& other) noexcept {
    if (this == &other) return *this;
    // Its own stats must be left first, since `TakePlacesOf` overwrites the pointers to them, and
    // they would keep a modifier that no longer knows them. `enable`, which this call clears, is
    // then taken from `other`.
    LeaveAll();
    TakePlacesOf(other);
    return *this;
}

AnyModifier::~AnyModifier() { LeaveAll(); }

void AnyModifier::TakePlacesOf(AnyModifier& other) {
    enable = other.enable;
    holder_ = std::exchange(other.holder_, nullptr);
    furtherHolders_ = std::exchange(other.furtherHolders_, {});
    // Replacing the pointer in place keeps the modifier's position, which decides which cover
    // counts as the last.
    if (holder_) std::ranges::replace(holder_->modifiers_, &other, this);
    for (AnyNumeric* holder : furtherHolders_) std::ranges::replace(holder->modifiers_, &other, this);
}

// Disables the modifier first. A listener of one numeric may read another one that still contains the modifier, whose value may already be
// destroyed.
void AnyModifier::LeaveAll() {
    enable = false;
    while (holder_) holder_->Remove(*this);
}

void AnyModifier::HeldBy(AnyNumeric& numeric) {
    if (holder_)
        furtherHolders_.push_back(&numeric);
    else
        holder_ = &numeric;
}

void AnyModifier::DroppedBy(AnyNumeric& numeric) {
    if (holder_ != &numeric) {
        std::erase(furtherHolders_, &numeric);
    } else if (furtherHolders_.empty()) {
        holder_ = nullptr;
    } else {
        // `holder_` must not be null while a stat remains, because `LeaveAll` loops on it until
        // the last one is gone.
        holder_ = furtherHolders_.back();
        furtherHolders_.pop_back();
    }
}

// Doesn't use `ClearModifier`, which would raise an event while the stat is being destroyed.
AnyNumeric::~AnyNumeric() { DropAll(); }

void AnyNumeric::Add(AnyModifier& modifier) {
    if (Holds(modifier)) return;
    modifiers_.insert(std::ranges::upper_bound(modifiers_, modifier.Kind(), {}, &AnyModifier::Kind), &modifier);
    modifier.HeldBy(*this);
    kindsEverAdded_ |= BitOf(modifier.Kind());
    // Set before the event, so that a listener that reads the value gets a new calculation.
    needRefresh_ = true;
    OnModifierChanged.Raise();
}

// Removing a modifier that isn't there also counts as a change if one of its kind was ever added.
bool AnyNumeric::Remove(AnyModifier& modifier) {
    if (!(kindsEverAdded_ & BitOf(modifier.Kind()))) return false;
    const bool wasHeld = std::erase(modifiers_, &modifier) > 0;
    if (wasHeld) modifier.DroppedBy(*this);
    needRefresh_ = true;
    OnModifierChanged.Raise();
    return wasHeld;
}

bool AnyNumeric::Holds(const AnyModifier& modifier) const { return std::ranges::find(modifiers_, &modifier) != modifiers_.end(); }

// Raises the event even if there was no modifier. `kindsEverAdded_` is kept, so removing one of
// them later still counts as a change.
void AnyNumeric::ClearModifier() {
    DropAll();
    needRefresh_ = true;
    OnModifierChanged.Raise();
}

void AnyNumeric::DropAll() {
    for (AnyModifier* modifier : modifiers_) modifier->DroppedBy(*this);
    modifiers_.clear();
}

template <class T>
void NumericBase<T>::Calculation() const {
    const T result = Result(baseValue, Modifiers());
    // A result equal to the last one raises no event, and is calculated again at the next read.
    if (std::is_arithmetic_v<T> && result == finalValue_ && !limiterIsNew_) return;
    finalValue_ = limiter_ ? limiter_(result) : result;
    limiterIsNew_ = false;
    // Cleared before the event, so that a listener that reads `FinalValue` gets the stored result
    // instead of starting another calculation.
    needRefresh_ = false;
    onValueChanged.Raise();
}

template <class T>
T NumericBase<T>::ValueWithout(std::span<const ModifierBase<T>* const> left) const {
    // The rest is calculated anew because rates are added up. With base 10 and rates 1.2 and 1.5,
    // leaving out 1.2 gives 15, which dividing the full value of 17 by 1.2 would not.
    Scratch<AnyModifier*> kept;
    for (AnyModifier* modifier : Modifiers()) {
        if (std::ranges::find(left, modifier) == left.end()) kept->push_back(modifier);
    }
    const T result = Result(baseValue, *kept);
    return limiter_ ? limiter_(result) : result;
}

// The template bodies are in this file, so a stat type needs its line here before other files can
// link to these methods.
template float FloatNumeric::ValueWithout(std::span<const FloatModifier* const>) const;
template int IntNumeric::ValueWithout(std::span<const IntModifier* const>) const;

template void FloatNumeric::Calculation() const;
template void IntNumeric::Calculation() const;
template void Vector2Numeric::Calculation() const;
template void Vector3Numeric::Calculation() const;
template void Vector4Numeric::Calculation() const;
template void Vector2IntNumeric::Calculation() const;
template void Vector3IntNumeric::Calculation() const;

FloatPriorityNumeric& FloatPriorityNumeric::operator=(const FloatPriorityNumeric& other) {
    SetBaseValue(other.baseValue_);
    return *this;
}

void FloatPriorityNumeric::Describe(Fields<FloatPriorityNumeric>& f) {
    f("baseValue", &FloatPriorityNumeric::BaseValue, &FloatPriorityNumeric::SetBaseValue);
}

void FloatPriorityNumeric::SetBaseValue(float value) {
    baseValue_ = value;
    needRefresh_ = true;
}

void FloatPriorityNumeric::SetCoverValue(std::optional<float> scale, int priority) {
    // Setting the same replacement again returns here, so it causes no event at the next read.
    if (priority < 0 || priority >= priorityCount || covers_[priority] == scale) return;
    covers_[priority] = scale;
    needRefresh_ = true;
}

void FloatPriorityNumeric::ClearModifier() {
    covers_.fill(std::nullopt);
    needRefresh_ = true;
}

void FloatPriorityNumeric::Calculation() const {
    finalValue_ = baseValue_;
    // Goes from the lowest priority to the highest, so the last slot that isn't empty wins. With
    // base 1, 0.5 at priority 2 and 0 at priority 5, the value is 0. Once priority 5 is emptied,
    // it is 0.5.
    for (const std::optional<float>& cover : covers_) finalValue_ = cover.value_or(finalValue_);
    needRefresh_ = false;
    onValueChanged.Raise();
}

}  // namespace tallivar
