#pragma once

#include <algorithm>
#include <span>
#include <vector>

namespace tallivar {

// The few components of one class that are enabled, in the order of enabling: The<Roster<Camera>>().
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

private:
    std::vector<T*> members_, sorted_;
};

}  // namespace tallivar
