#pragma once

#include <algorithm>
#include <span>
#include <vector>

#include "engine/core/Log.h"

namespace tallivar {

// The components of one class that are enabled, in the order of enabling: The<Roster<Camera>>().
template <class T>
class Roster {
public:
    void Add(T& member) { members_.push_back(&member); }
    void Remove(T& member) { std::erase(members_, &member); }

    std::span<T* const> All() const { return members_; }
    // Equals stay in the order of enabling. The answer holds until the next call.
    std::span<T* const> SortedBy(int T::*number) {
        sorted_.clear();
        for (T* member : members_) sorted_.insert(std::ranges::upper_bound(sorted_, member->*number, {}, number), member);
        return sorted_;
    }

    // For work that calls the game. Who is enabled meanwhile joins the next pass, who is disabled before its turn is skipped.
    template <class Work>
    void ForEach(Work work) {
        passing_ = members_;
        for (T* member : passing_) {
            if (member->IsActiveAndEnabled()) Guarded(member->ObjectName(), [&] { work(*member); });
        }
    }

private:
    std::vector<T*> members_, sorted_, passing_;
};

}  // namespace tallivar
