#pragma once

#include <string>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"
#include "game/assets/Loan.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"

namespace tallivar {

class CharacterTotalController;
class ProjectileBase;

// Data that rules share until the end of the frame.
class AffixesEffectTempDataManager {
public:
    // The projectile that was last created by a rule or a main cast.
    Loan<ProjectileBase> NewTestCreatedProjectile;

    // Contexts that the dispatcher will dispose: those of single-use rules that have fired, and of rules that were disposed while running
    std::vector<TriggerContextLoan> oneTimesTriggerNeedDispose, triggerContextsNeedDispose;

    // The current element of each running foreach loop, by element type. Outside a loop it is T{}
    template <class T>
    void PushForeachValue(T value) {
        std::get<std::vector<T>>(foreachValueStacks_).push_back(std::move(value));
    }
    template <class T>
    void PopForeachValue() {
        auto& stack = std::get<std::vector<T>>(foreachValueStacks_);
        if (!stack.empty()) stack.pop_back();
    }
    template <class T>
    T PeekForeachValue() const {
        const auto& stack = std::get<std::vector<T>>(foreachValueStacks_);
        return stack.empty() ? T{} : stack.back();
    }

    void Clear() {
        NewTestCreatedProjectile = nullptr;
        oneTimesTriggerNeedDispose.clear();
        triggerContextsNeedDispose.clear();
        std::apply([](auto&... stack) { (stack.clear(), ...); }, foreachValueStacks_);
    }

private:
    std::tuple<std::vector<int>, std::vector<float>, std::vector<std::string>, std::vector<Ref<CharacterTotalController>>>
        foreachValueStacks_;
};

}  // namespace tallivar
