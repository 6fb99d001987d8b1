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

// Arithmetic whose operation is data. Whole numbers wrap round; divided by 0 they give 0, and their remainder by 0 is the left side.
// Only whole numbers have a remainder: that operation adds floats, and subtracts vectors.
class Calculation {
public:
    static int Cal(int left, ValueCalculation operation, int right);
    static float Cal(float left, ValueCalculation operation, float right);
    static float Cal(int left, ValueCalculation operation, float right) { return Cal(static_cast<float>(left), operation, right); }
    static float Cal(float left, ValueCalculation operation, int right) { return Cal(left, operation, static_cast<float>(right)); }
    static Vec3 Cal(ValueCalculation operation, Vec3 left, Vec3 right);

    // Undoes a Cal with the same right side, as far as that can be done. Set changes nothing, and Remainder subtracts
    static int ReverseCal(int left, ValueCalculation operation, int right);
    static float ReverseCal(float left, ValueCalculation operation, float right);
    static float ReverseCal(int left, ValueCalculation operation, float right);
    static float ReverseCal(float left, ValueCalculation operation, int right);
};

// A float without a fraction as a whole number: the nearest limit if it doesn't fit, and 0 if it is no number.
int SaturateToInt(float whole);

}  // namespace tallivar
