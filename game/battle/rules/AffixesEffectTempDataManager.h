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
    // The projectile that was last created by a rule or by a character's automatic attack.
    Loan<ProjectileBase> NewTestCreatedProjectile;

    // Rules that are removed at the end of the frame: single-use rules that have fired, and rules that were removed while they were running
    std::vector<TriggerContextLoan> oneTimesTriggerNeedDispose, triggerContextsNeedDispose;

    // Functions for the foreach action of rules, which runs other actions for each element of a list. PeekForeachValue returns the current
    // element of the innermost running loop over values of type T, or T{} if there is none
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
