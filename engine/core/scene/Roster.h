#pragma once

#include <algorithm>
#include <span>
#include <vector>

#include "engine/core/Log.h"

namespace tallivar {

// All enabled components of one class, in the order in which they were enabled: The<Roster<Camera>>().
template <class T>
class Roster {
public:
    void Add(T& member) { members_.push_back(&member); }
    void Remove(T& member) { std::erase(members_, &member); }

    std::span<T* const> All() const { return members_; }
    // The components sorted by one of their int members, lowest first. Those with equal numbers stay in the order of enabling. The result
    // is valid until the next call.
    std::span<T* const> SortedBy(int T::*number) {
        sorted_.clear();
        for (T* member : members_) sorted_.insert(std::ranges::upper_bound(sorted_, member->*number, {}, number), member);
        return sorted_;
    }

    // Calls "work" for each component. It may enable, disable and destroy components: one that is enabled meanwhile isn't visited in this
    // loop, and one that is disabled before its turn is skipped.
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
