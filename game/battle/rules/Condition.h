#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

enum class BooleanCondition { Is, Or, And, Not };
ENUM_NAMES(BooleanCondition, Is, Or, And, Not);

enum class ValueConditionType { Greater, Less, GreaterEqual, LessEqual, Equal, NotEqual };
ENUM_NAMES(ValueConditionType, Greater, Less, GreaterEqual, LessEqual, Equal, NotEqual);

// Comparisons with an operator that is given as a value. An invalid operator gives false.
class Condition {
public:
    // Not means "differs from".
    static bool CheckBoolCondition(bool left, BooleanCondition condition, bool right);
    // Floats are compared exactly. With NaN every comparison is false.
    static bool CheckValueCondition(float left, ValueConditionType condition, float right);
    static bool CheckValueCondition(int left, ValueConditionType condition, int right);
    // Is and And mean "equal", Or and Not "not equal".
    static bool CheckValueCondition(int left, BooleanCondition condition, int right);
    // Is and And: both are the same object and not null. Or: at least one isn't null. Not: they differ.
    static bool CheckReferenceCondition(const void* left, BooleanCondition condition, const void* right);
};

}  // namespace tallivar
