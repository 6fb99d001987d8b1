#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

enum class BooleanCondition { Is, Or, And, Not };
ENUM_NAMES(BooleanCondition, Is, Or, And, Not);

enum class ValueConditionType { Greater, Less, GreaterEqual, LessEqual, Equal, NotEqual };
ENUM_NAMES(ValueConditionType, Greater, Less, GreaterEqual, LessEqual, Equal, NotEqual);

// Comparisons in which the operator is an argument. An invalid operator gives false.
class Condition {
public:
    // Compares two truth values. The operator Not means "differs from".
    static bool CheckBoolCondition(bool left, BooleanCondition condition, bool right);
    // Compares two numbers. Floats are compared exactly. With NaN every comparison is false.
    static bool CheckValueCondition(float left, ValueConditionType condition, float right);
    static bool CheckValueCondition(int left, ValueConditionType condition, int right);
    // Compares two integers. The operators Is and And mean "equal", Or and Not "not equal".
    static bool CheckValueCondition(int left, BooleanCondition condition, int right);
    // Compares two pointers. Is and And: both point to the same object and aren't null. Or: at least one isn't null. Not: they differ.
    static bool CheckReferenceCondition(const void* left, BooleanCondition condition, const void* right);
};

}  // namespace tallivar
