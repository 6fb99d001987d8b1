// Nodes for arithmetic, comparisons, lists and variables, which don't depend on the game. The operators of the rule language are translated
// to those with an operation between two sides.
#include <algorithm>
#include <cmath>

#include "engine/core/time/Time.h"
#include "game/battle/rules/AffixesEffectTempDataManager.h"
#include "game/battle/rules/Calculation.h"
#include "game/battle/rules/Condition.h"
#include "game/battle/rules/language/Access.h"
#include "game/common/RandomValues.h"

namespace tallivar::rules {
namespace {

// Evaluates two inputs from left to right.
template <class T>
std::pair<ValueOf<T>, ValueOf<T>> InOrder(const In<T>& left, const In<T>& right) {
    // Braces fix the order of evaluation, which function arguments wouldn't. The order matters
    // because an input can itself be a node that changes a variable, such as IntVariableModify.
    return {left(), right()};
}

template <class Number>
Number Calculate(const In<Number>& left, ValueCalculation calculation, const In<Number>& right) {
    const auto [a, b] = InOrder(left, right);
    return Calculation::Cal(a, calculation, b);
}

template <class Number>
bool Compare(const In<Number>& left, ValueConditionType condition, const In<Number>& right) {
    const auto [a, b] = InOrder(left, right);
    return Condition::CheckValueCondition(a, condition, b);
}

// Each input is evaluated once. If the left one isn't greater the right one is returned, which
// also decides for NaN: NaN and 2 give 2, but 2 and NaN give NaN.
template <class Number>
Number GreaterOf(const In<Number>& left, const In<Number>& right) {
    const auto [a, b] = InOrder(left, right);
    return a > b ? a : b;
}

// Ties and NaN go to the right input, as in GreaterOf.
template <class Number>
Number SmallerOf(const In<Number>& left, const In<Number>& right) {
    const auto [a, b] = InOrder(left, right);
    return a < b ? a : b;
}

// Stores the result in the variable and returns it.
template <class T>
ValueOf<T> Modify(const Var<T>& variable, ValueCalculation calculation, const In<T>& right) {
    // The old value is read before the operand is evaluated, so an operand that changes the same
    // variable doesn't alter the left side. If the variable is 5 and the operand sets it to 9,
    // addition stores 14 and not 18.
    const ValueOf<T> current = variable(), operand = right();
    // Cal takes the operation between the operands for plain numbers but before them for other
    // types such as Position, so the two calls can't be merged.
    if constexpr (std::is_arithmetic_v<T>) {
        return variable() = Calculation::Cal(current, calculation, operand);
    } else {
        return variable() = Calculation::Cal(calculation, current, operand);
    }
}

// Returns the element at an index that starts at 1.
template <class List>
auto ElementAt(const In<List>& list, const In<int>& index) {
    const ValueOf<List> elements = list();
    const int position = index();
    // For three elements the positions 1 to 3 are accepted, and 3 reads the element at offset 2.
    // An empty list accepts none. ssize is signed, so the comparison with position stays signed.
    if (position < 1 || position > std::ssize(*elements)) throw RuleFailure("the position is outside the list");
    return (*elements)[position - 1];
}

}  // namespace

// Calculations
NODE(int, IntCalculation, "整数计算式", In<int> left, ValueCalculation calculation, In<int> right) {
    return Calculate(left, calculation, right);
}
NODE(float, FloatCalculation, "浮点数计算式(俩个参数)", In<float> left, ValueCalculation calculation, In<float> right) {
    return Calculate(left, calculation, right);
}
NODE(int, Int_MathMax, "俩数取最大值", In<int> left, In<int> right) { return GreaterOf(left, right); }
NODE(int, Int_MathMin, "俩数取最小值", In<int> left, In<int> right) { return SmallerOf(left, right); }
NODE(float, Float_MathMax, "俩数取最大值", In<float> left, In<float> right) { return GreaterOf(left, right); }
NODE(float, Float_MathMin, "俩数取最小值", In<float> left, In<float> right) { return SmallerOf(left, right); }
// Beyond 16777216 a float can't hold every integer, so 16777217 becomes 16777216.
NODE(float, IntCastToFloat, "将整数转换为浮点数", In<int> value) { return static_cast<float>(value()); }
// floor rounds down, not towards zero, so -1.5 gives -2 where a cast alone would give -1. A plain
// cast would also be undefined for a float outside the range of int.
NODE(int, FloatCastToInt, "将浮点数转换为整数", In<float> value) { return SaturateToInt(std::floor(value())); }

NODE(float, RandomRange, "浮点数随机区间", In<float> left, In<float> right) {
    const auto [from, to] = InOrder(left, right);
    return Range(from, to);
}
NODE(float, Time, "当前游戏时间") { return static_cast<float>(Time::Now()); }

// Comparisons
NODE(bool, IntComparison, "判断整数表达式", In<int> mainComparison, ValueConditionType boolConditionType, In<int> resultComparison) {
    return Compare(mainComparison, boolConditionType, resultComparison);
}
NODE(bool, FloatComparison, "判断浮点数表达式", In<float> mainComparison, ValueConditionType boolConditionType,
     In<float> resultComparison) {
    return Compare(mainComparison, boolConditionType, resultComparison);
}
NODE(bool, BoolComparison, "判断布尔表达式", In<bool> mainComparison, BooleanCondition boolConditionType, In<bool> resultComparison) {
    const auto [left, right] = InOrder(mainComparison, resultComparison);
    return Condition::CheckBoolCondition(left, boolConditionType, right);
}

// Nodes that change a variable and return its new value
NODE(int, IntVariableModify, "整数变量修改", Var<int> variable, ValueCalculation calculation, In<int> right) {
    return Modify(variable, calculation, right);
}
NODE(float, FloatVariableModify, "浮点数变量修改", Var<float> variable, ValueCalculation calculation, In<float> right) {
    return Modify(variable, calculation, right);
}
NODE(Position, PositionVariableModify, "位置变量修改", Var<Position> variable, ValueCalculation calculation, In<Position> right) {
    return Modify(variable, calculation, right);
}
NODE(Direction, DirectionVariableModify, "方向变量修改", Var<Direction> variable, ValueCalculation calculation, In<Direction> right) {
    return Modify(variable, calculation, right);
}

// Lists
NODE(int, ValueOfListIntIndex, "整数列表中指定索引的值", In<ListInt> list, In<int> index) { return ElementAt(list, index); }
NODE(float, ValueOfListFloatIndex, "浮点数列表中指定索引的值", In<ListFloat> list, In<int> index) { return ElementAt(list, index); }
NODE(String, ValueOfListStringIndex, "字符串列表中指定索引的值", In<ListString> list, In<int> index) { return ElementAt(list, index); }

NODE(int, IndexOfListIntValue, "整数在整数列表中的索引(从1开始)", Maybe<int> value, Maybe<ListInt> list) {
    const SharedList<int> elements = list.Or(nullptr);
    // An omitted list gives 0, the same answer as for a value that isn't found. ElementAt rejects
    // 0, so the result needs a check before it is used as an index.
    if (!elements) return 0;
    // An omitted value is searched for as 0. With duplicates the first match counts: 7 in the list
    // 4, 7, 7 gives 2.
    const auto found = std::ranges::find(*elements, value.Or(0));
    return found == elements->end() ? 0 : static_cast<int>(found - elements->begin()) + 1;
}

// The value comes from the rules' temp data and not from the event, and its type has to be named
// because the call has no argument to deduce it from.
NODE(int, Int_CurrentForeachValue, "当前Foreach循环到的整数值") { return TempData().PeekForeachValue<int>(); }
NODE(float, Float_CurrentForeachValue, "当前Foreach循环到的浮点值") { return TempData().PeekForeachValue<float>(); }
NODE(String, String_CurrentForeachValue, "当前Foreach循环到的字符串值") { return TempData().PeekForeachValue<std::string>(); }

}  // namespace tallivar::rules
