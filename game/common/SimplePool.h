#pragma once

// Reuse of plain objects:
//   SimplePool<T>    a free list for each type, last in, first out; objects aren't reset
//   Scratch<T>       a temporary list from the pool, for the length of a block
//   SimplePoolInfo   counts by type, for statistics

#include <algorithm>
#include <memory>
#include <typeinfo>
#include <vector>

#include "engine/core/The.h"

namespace tallivar {

template <class T>
class SimplePool {
public:
    // Returns an unused object from the pool, exactly as it was returned, or a new one if there is none.
    static std::unique_ptr<T> Get() {
        auto& items = FreeItems();
        if (items.empty()) return std::make_unique<T>();
        std::unique_ptr<T> item = std::move(items.back());
        items.pop_back();
        return item;
    }

    static void Return(std::unique_ptr<T> item) {
        if (item) FreeItems().push_back(std::move(item));
    }

    static bool Contains(const T* item) { return std::ranges::count(FreeItems(), item, &std::unique_ptr<T>::get) > 0; }
    static int FreeItemsCount() { return static_cast<int>(FreeItems().size()); }

private:
    struct FreeList {
        std::vector<std::unique_ptr<T>> items;
    };
    static auto& FreeItems() { return The<FreeList>().items; }
};

// A temporary list for the length of a block. It starts empty, but reuses the memory of an earlier one:
//
//     Scratch<Ref<Enemy>> near;
//     FindNear(hero, *near);
//     for (const Ref<Enemy>& enemy : near) ...
template <class T>
class Scratch {
public:
    Scratch() { list_->clear(); }
    Scratch(Scratch&&) = default;
    ~Scratch() {
        if (list_) list_->clear();
        SimplePool<std::vector<T>>::Return(std::move(list_));
    }

    std::vector<T>& operator*() const { return *list_; }
    std::vector<T>* operator->() const { return list_.get(); }
    auto begin() const { return list_->begin(); }
    auto end() const { return list_->end(); }

private:
    std::unique_ptr<std::vector<T>> list_ = SimplePool<std::vector<T>>::Get();
};

// Numbers by type, which pools can keep for statistics. None does at present.
class SimplePoolInfo {
public:
    static void AddNum(const std::type_info& type, int num);
    // Subtracts from a type's number. Logs an error if nothing was ever added to it.
    static void ReduceNum(const std::type_info& type, int num);
    static int Num(const std::type_info& type);
};

}  // namespace tallivar
