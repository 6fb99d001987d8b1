/*
 * Evaluates comparisons whose operator is passed as data, with a switch for each kind of operand.
 * The float and int overloads for ValueConditionType share CompareNumbers, while truth values,
 * integers and pointers each give BooleanCondition a meaning of their own. The functions keep no
 * state, so the result depends on the arguments alone.
 */
#include "game/battle/rules/Condition.h"

namespace tallivar {
namespace {

template <class Number>
bool CompareNumbers(Number left, ValueConditionType condition, Number right) {
    switch (condition) {
        case ValueConditionType::Greater: return left > right;
        case ValueConditionType::Less: return left < right;
        case ValueConditionType::GreaterEqual: return left >= right;
        case ValueConditionType::LessEqual: return left <= right;
        case ValueConditionType::Equal: return left == right;
        // Not written as !=, which would be true for NaN.
        case ValueConditionType::NotEqual: return left < right || left > right;
    }
    return false;
}

}  // namespace

bool Condition::CheckBoolCondition(bool left, BooleanCondition condition, bool right) {
    switch (condition) {
        case BooleanCondition::Is: return left == right;
        case BooleanCondition::Or: return left || right;
        case BooleanCondition::And: return left && right;
        case BooleanCondition::Not: return left != right;
    }
    return false;
}

bool Condition::CheckValueCondition(float left, ValueConditionType condition, float right) {
    return CompareNumbers(left, condition, right);
}

// Integers aren't passed through the float overload, which can't tell 16777217 from 16777216.
bool Condition::CheckValueCondition(int left, ValueConditionType condition, int right) { return CompareNumbers(left, condition, right); }

bool Condition::CheckValueCondition(int left, BooleanCondition condition, int right) {
    switch (condition) {
        case BooleanCondition::Is:
        case BooleanCondition::And: return left == right;
        case BooleanCondition::Or:
        case BooleanCondition::Not: return left != right;
    }
    return false;
}

bool Condition::CheckReferenceCondition(const void* left, BooleanCondition condition, const void* right) {
    switch (condition) {
        case BooleanCondition::Or: return left || right;
        case BooleanCondition::Not: return left != right;
        // Testing `left` is enough, since equality then rules out a null `right`. Two null
        // pointers give false here and also under Not.
        default: return left && left == right;
    }
}

}  // namespace tallivar
