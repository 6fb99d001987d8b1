#pragma once

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

enum class ValueCalculation { Add, Subtract, Multiply, Divide, Remainder, Set };
template <>
inline constexpr EnumName EnumNames<ValueCalculation>[] = {
    {ValueCalculation::Add, "Add"},       {ValueCalculation::Subtract, "Subtract"},   {ValueCalculation::Multiply, "Multiply"},
    {ValueCalculation::Divide, "Divide"}, {ValueCalculation::Remainder, "Remainder"}, {ValueCalculation::Set, "Set"},
    {ValueCalculation::Add, "加"},        {ValueCalculation::Subtract, "减"},         {ValueCalculation::Multiply, "乘"},
    {ValueCalculation::Divide, "除"},     {ValueCalculation::Remainder, "取余"},      {ValueCalculation::Set, "设置"}};

// Arithmetic in which the operation is an argument. Integers wrap around on overflow. An integer divided by 0 is 0, and its remainder by 0
// is the left side. Only integers have a remainder: for floats that operation adds, and for vectors it subtracts.
class Calculation {
public:
    static int Cal(int left, ValueCalculation operation, int right);
    static float Cal(float left, ValueCalculation operation, float right);
    static float Cal(int left, ValueCalculation operation, float right) { return Cal(static_cast<float>(left), operation, right); }
    static float Cal(float left, ValueCalculation operation, int right) { return Cal(left, operation, static_cast<float>(right)); }
    static Vec3 Cal(ValueCalculation operation, Vec3 left, Vec3 right);

    // Reverses the Cal with the same operation and right side, as far as possible. For Set the result is `left`, and for Remainder it is
    // `left` - `right`
    static int ReverseCal(int left, ValueCalculation operation, int right);
    static float ReverseCal(float left, ValueCalculation operation, float right);
    static float ReverseCal(int left, ValueCalculation operation, float right);
    static float ReverseCal(float left, ValueCalculation operation, int right);
};

// Converts a float without a fraction to an integer. Values out of range give the nearest limit, and NaN gives 0.
int SaturateToInt(float whole);

}  // namespace tallivar
