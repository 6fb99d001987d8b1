// Actions for branches, loops and variables.
#include <memory>

#include "game/battle/rules/AffixesEffectTempDataManager.h"
#include "game/battle/rules/language/Access.h"

namespace tallivar::rules {
namespace {

// Keeps an element on its stack while the loop's body runs, also if the body throws.
template <class Element>
struct CurrentElement {
    explicit CurrentElement(Element element) { TempData().PushForeachValue(std::move(element)); }
    ~CurrentElement() { TempData().PopForeachValue<Element>(); }
};

// Runs the actions for each element. They may change the list.
template <class Element>
void ForEachElement(const SharedList<Element>& list, const Steps& actions) {
    for (std::size_t index = 0; list && index < list->size(); ++index) {
        const CurrentElement<Element> current((*list)[index]);
        actions();
    }
}

}  // namespace

ACTION(IfElseControl, "基础", "If_Else 控制", Maybe<bool> condition, Steps ifActions, Steps elseActions) {
    condition.Or(true) ? ifActions() : elseActions();
}

ACTION(LoopControl, "基础", "循环执行行为", In<int> loopTimes, Steps actions) {
    for (int left = loopTimes(); left > 0; --left) actions();
}

// The actions read the current element with Int_CurrentForeachValue and similar nodes
ACTION(ForeachIntListControl, "基础", "Foreach遍历整数列表", Maybe<ListInt> list, Steps actions) { ForEachElement(list.Or({}), actions); }
ACTION(ForeachFloatListControl, "基础", "Foreach遍历浮点列表", Maybe<ListFloat> list, Steps actions) {
    ForEachElement(list.Or({}), actions);
}
ACTION(ForeachStringListControl, "基础", "Foreach遍历字符串列表", Maybe<ListString> list, Steps actions) {
    ForEachElement(list.Or({}), actions);
}
ACTION(ForeachUnitListControl, "基础", "Foreach遍历单位列表", Maybe<ListUnit> list, Steps actions) { ForEachElement(list.Or({}), actions); }

ACTION(SetBoolVariableValue, "变量", "设置布尔变量的值", Var<bool> variable, In<bool> value) { variable() = value(); }
ACTION(SetIntVariableValue, "变量", "设置整数变量的值", Var<int> variable, In<int> value) { variable() = value(); }
ACTION(SetFloatVariableValue, "变量", "设置浮点数变量的值", Var<float> variable, In<float> value) { variable() = value(); }
ACTION(SetStringVariableValue, "变量", "设置字符串变量的值", Var<String> variable, In<String> value) { variable() = value(); }
ACTION(SetPositionVariableValue, "变量", "设置位置变量的值", Var<Position> variable, In<Position> value) { variable() = value(); }
ACTION(SetDirectionVariableValue, "变量", "设置方向变量的值", Var<Direction> variable, In<Direction> value) { variable() = value(); }

// A list that is read from another variable is shared with it. A constant list is copied, because buffs modify the lists of variables in
// place.
ACTION(SetListIntVariableValue, "变量", "设置整数列表变量的值", Var<ListInt> variable, In<ListInt> value) {
    variable() = value.IsConstant() ? std::make_shared<std::vector<int>>(*value()) : value();
}

}  // namespace tallivar::rules
