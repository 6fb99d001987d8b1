#pragma once

#include <algorithm>
#include <span>
#include <vector>

namespace tallivar {

// A list that ignores invalid indices when inserting, removing or popping. If it is emptied and refilled every frame, it allocates nothing
// once it has reached its working size.
template <class T>
class BetterList {
public:
    // Iterates by index and checks the size at every step, so the list may change during the loop.
    struct Walker {
        const BetterList* list;
        int index = 0;

        T operator*() const { return (*list)[index]; }
        void operator++() { ++index; }
        bool operator==(std::default_sentinel_t) const { return index >= list->Size(); }
    };

    // Element access
    int Size() const { return static_cast<int>(items_.size()); }
    int Capacity() const { return static_cast<int>(items_.capacity()); }
    T& operator[](int index) { return items_.at(index); }
    const T& operator[](int index) const { return items_.at(index); }
    Walker begin() const { return {this}; }
    std::default_sentinel_t end() const { return {}; }

    // Searching. -1 if the item isn't found
    int IndexOf(const T& item) const {
        const auto found = std::find(items_.begin(), items_.end(), item);
        return found == items_.end() ? -1 : static_cast<int>(found - items_.begin());
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }

    // Adding. An invalid index adds at the end
    void Add(T item) { Insert(Size(), std::move(item)); }
    void Insert(int index, T item) {
        if (Size() == Capacity()) items_.reserve(std::max(smallestCapacity, Capacity() * 2));
        items_.insert(Has(index) ? items_.begin() + index : items_.end(), std::move(item));
    }

    // Removing. The other items keep their order
    bool Remove(const T& item) { return RemoveAt(IndexOf(item)); }
    bool RemoveAt(int index) {
        if (!Has(index)) return false;
        items_.erase(items_.begin() + index);
        return true;
    }
    T Pop() {
        if (items_.empty()) return T{};
        T last = std::move(items_.back());
        items_.pop_back();
        return last;
    }

    // Clearing and capacity: `Clear` keeps the memory, `Release` frees it, `ToArray` shrinks it to the size
    void Clear() { items_.clear(); }
    void Release() { items_ = std::vector<T>(); }
    std::span<T> ToArray() {
        items_.shrink_to_fit();
        return items_;
    }

    // Sorts the list. `compare` must return more than 0 if its left item belongs after its right one. Equal items keep their order. Unlike
    // std::stable_sort this allocates nothing.
    template <class Compare>
    void Sort(Compare compare) {
        for (int next = 1; next < Size(); ++next) {
            for (int at = next; at > 0 && compare(items_[at - 1], items_[at]) > 0; --at) std::swap(items_[at - 1], items_[at]);
        }
    }

private:
    static constexpr int smallestCapacity = 32;

    bool Has(int index) const { return index >= 0 && index < Size(); }

    std::vector<T> items_;
};

}  // namespace tallivar
