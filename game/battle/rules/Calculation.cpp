/*
 * Computes a value with an operator chosen at run time, and undoes such a step. Each ReverseCal
 * overload brings both sides to one type and passes them to UndoCalculation, which swaps the
 * operator through OppositeOf and calls Cal again. So Cal's rules for overflow and zero divisors
 * also shape the undone value. No state is kept between the calls.
 */
#include "game/battle/rules/Calculation.h"

#include <cmath>
#include <cstdint>
#include <limits>

#include "engine/core/Log.h"

namespace tallivar {
namespace {

// Add and Remainder both take the default. Set never gets here, because UndoCalculation returns
// before the swap.
ValueCalculation OppositeOf(ValueCalculation operation) {
    switch (operation) {
        case ValueCalculation::Subtract: return ValueCalculation::Add;
        case ValueCalculation::Multiply: return ValueCalculation::Divide;
        case ValueCalculation::Divide: return ValueCalculation::Multiply;
        default: return ValueCalculation::Subtract;
    }
}

// `Number` selects the int or the float Cal. Integers don't get back what a division cut off: 7 /
// 2 gives 3, and undoing it gives 3 * 2 = 6.
template <class Number>
Number UndoCalculation(Number left, ValueCalculation operation, Number right) {
    return operation == ValueCalculation::Set ? left : Calculation::Cal(left, OppositeOf(operation), right);
}

}  // namespace

int Calculation::Cal(int left, ValueCalculation operation, int right) {
    const std::int64_t wide = left;  // avoids overflow until the result is reduced to 32 bits
    switch (operation) {
        case ValueCalculation::Subtract: return static_cast<int>(wide - right);
        case ValueCalculation::Multiply: return static_cast<int>(wide * right);
        // The lowest int divided by -1 is 2147483648, which fits in 64 bits and wraps to the
        // lowest int in the cast.
        case ValueCalculation::Divide: return right == 0 ? 0 : static_cast<int>(wide / right);
        case ValueCalculation::Remainder: return right == 0 ? left : static_cast<int>(wide % right);
        case ValueCalculation::Set: return right;
        default: return static_cast<int>(wide + right);
    }
}

float Calculation::Cal(float left, ValueCalculation operation, float right) {
    switch (operation) {
        case ValueCalculation::Subtract: return left - right;
        case ValueCalculation::Multiply: return left * right;
        case ValueCalculation::Divide: return left / right;
        case ValueCalculation::Set: return right;
        default: return left + right;
    }
}

Vec3 Calculation::Cal(ValueCalculation operation, Vec3 left, Vec3 right) {
    switch (operation) {
        case ValueCalculation::Add: return left + right;
        case ValueCalculation::Multiply: return left * right;
        case ValueCalculation::Divide: return left / right;
        case ValueCalculation::Set: return right;
        default: return left - right;
    }
}

int Calculation::ReverseCal(int left, ValueCalculation operation, int right) { return UndoCalculation(left, operation, right); }

float Calculation::ReverseCal(float left, ValueCalculation operation, float right) {
    // A remainder can't be reversed, so the right side is subtracted.
    if (operation == ValueCalculation::Remainder) Log::Error("想要还原取余的操作，默认返回减的");
    return UndoCalculation(left, operation, right);
}

// Converting `left` first keeps the fraction: undoing a multiplication by 2 on 3 gives 1.5.
float Calculation::ReverseCal(int left, ValueCalculation operation, float right) {
    return UndoCalculation(static_cast<float>(left), operation, right);
}

float Calculation::ReverseCal(float left, ValueCalculation operation, int right) {
    return UndoCalculation(left, operation, static_cast<float>(right));
}

int SaturateToInt(float whole) {
    using Limits = std::numeric_limits<int>;
    // The limits are compared as double because float would round 2147483647 up to 2147483648,
    // which is out of range for the cast. NaN has no nearest limit, so it is tested first.
    return std::isnan(whole) ? 0 : static_cast<int>(Clamp<double>(whole, Limits::min(), Limits::max()));
}

}  // namespace tallivar
