#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

enum class BooleanCondition { Is, Or, And, Not };
ENUM_NAMES(BooleanCondition, Is, Or, And, Not);

enum class ValueConditionType { Greater, Less, GreaterEqual, LessEqual, Equal, NotEqual };
ENUM_NAMES(ValueConditionType, Greater, Less, GreaterEqual, LessEqual, Equal, NotEqual);

// Comparisons whose operator is data. One that isn't a member of its enumeration gives false.
class Condition {
public:
    // Not means "differs from".
    static bool CheckBoolCondition(bool left, BooleanCondition condition, bool right);
    // Floats are equal only if they are exactly so. With one that is no number, every comparison is false.
    static bool CheckValueCondition(float left, ValueConditionType condition, float right);
    static bool CheckValueCondition(int left, ValueConditionType condition, int right);
    // Is and And mean "equal", Or and Not "not equal".
    static bool CheckValueCondition(int left, BooleanCondition condition, int right);
    // Is and And: the same thing, which is there. Or: at least one is there. Not: they differ.
    static bool CheckReferenceCondition(const void* left, BooleanCondition condition, const void* right);
};

}  // namespace tallivar
