#pragma once

// Helpers for lists, sets and maps:
//   reading      ListContains, ContainsAny, TryGetParam, GetData, GetValueFromArray
//   pages        GetListPageCount, GetListFromPage
//   random       GetRandom, GetRandomByOdd, AverageWeightList
//   changing     AddCE, SetData, RemoveData
//   converting   ToRecyclableList, ToStringJoin
// Random choices use the game's shared generator. For an empty list they return the default value and don't use the generator.

#include <algorithm>
#include <any>
#include <ranges>
#include <span>
#include <string>
#include <vector>

#include "engine/core/Random.h"
#include "engine/core/The.h"
#include "engine/core/text/Format.h"
#include "game/common/SimplePool.h"

namespace tallivar {

// The weight of an item for random choices. The item, or the object that it points to, must have an `Odd()`.
template <class T>
float OddOf(const T& item) {
    if constexpr (requires { item.Odd(); })
        return item.Odd();
    else
        return item->Odd();
}

// Returns whether the collection has this item. Calls its own `contains` if it has one, otherwise compares all items.
template <class Items, class Item>
bool ListContains(const Items& items, const Item& item) {
    if constexpr (requires { items.contains(item); })
        return items.contains(item);
    else
        return std::find(items.begin(), items.end(), item) != items.end();
}

template <class Items, class Others>
bool ContainsAny(const Items& items, const Others& others) {
    return std::ranges::any_of(others, [&](const auto& other) { return ListContains(items, other); });
}

// Reads the argument at an index from a command's or event's list of arguments. If there is none or it isn't a T, returns false and sets
// `value` to T's default.
template <class T>
bool TryGetParam(std::span<const std::any> arguments, int index, T& value) {
    const T* found = index >= 0 && index < std::ssize(arguments) ? std::any_cast<T>(&arguments[index]) : nullptr;
    value = found ? *found : T{};
    return found;
}

template <class Map, class Key>
typename Map::mapped_type GetData(const Map& map, const Key& key, typename Map::mapped_type defaultValue = {}) {
    const auto found = map.find(key);
    return found == map.end() ? defaultValue : found->second;
}

template <class Map>
void SetData(Map& map, const typename Map::key_type& key, typename Map::mapped_type value) {
    map.insert_or_assign(key, std::move(value));
}

template <class Map>
void RemoveData(Map& map, const typename Map::key_type& key) {
    map.erase(key);
}

// Returns the item at an index, or the type's default value if the index is invalid.
template <std::ranges::random_access_range Items>
std::ranges::range_value_t<Items> GetValueFromArray(const Items& items, int index) {
    if (index < 0 || index >= std::ssize(items)) return {};
    return std::ranges::begin(items)[index];
}

template <class Items>
int GetListPageCount(const Items& items, int countPerPage) {
    return countPerPage > 0 ? (static_cast<int>(std::size(items)) + countPerPage - 1) / countPerPage : 0;
}

// Returns the items on a page, counted from 0. A negative page gives the first one, a page after the last is empty.
template <class T>
std::vector<T> GetListFromPage(const std::vector<T>& list, int page, int countPerPage) {
    page = std::max(page, 0);
    if (page >= GetListPageCount(list, countPerPage)) return {};
    const auto first = list.begin() + page * countPerPage;
    return {first, std::ranges::next(first, countPerPage, list.end())};
}

template <std::ranges::random_access_range Items>
std::ranges::range_value_t<Items> GetRandom(const Items& items) {
    if (std::ranges::empty(items)) return {};
    return std::ranges::begin(items)[The<Random>().Range(0, static_cast<int>(std::ranges::size(items)))];
}

// Returns a random item, chosen in proportion to its weight `Odd()`, and sets `selectIndex` to its index. If all weights are 0, that is the
// first item. For an empty list the index is -1.
template <std::ranges::forward_range Items>
std::ranges::range_value_t<Items> GetRandomByOdd(const Items& items, int* selectIndex = nullptr) {
    const auto oddOf = OddOf<std::ranges::range_value_t<Items>>;
    const int index = std::ranges::empty(items) ? -1 : std::max(The<Random>().PickByWeight(items, oddOf), 0);
    if (selectIndex) *selectIndex = index;
    if (index < 0) return {};
    return *std::ranges::next(std::ranges::begin(items), index);
}

// Replaces the weights that are 0, so that all weights together give `maxWeight`. Each of them gets the same share. If the others already
// reach `maxWeight`, nothing changes.
inline void AverageWeightList(float maxWeight, std::span<float> weights) {
    float rest = maxWeight;
    for (const float weight : weights) rest -= weight;
    const auto zeroes = std::ranges::count(weights, 0.f);
    if (rest > 0 && zeroes > 0) std::ranges::replace(weights, 0.f, rest / static_cast<float>(zeroes));
}

// Appends the item if the list doesn't contain an equal one.
template <class T>
void AddCE(std::vector<T>& list, const std::type_identity_t<T>& item) {
    if (!ListContains(list, item)) list.push_back(item);
}

// Copies the items, for instance of a filtered view, to a temporary list.
template <std::ranges::input_range Items>
Scratch<std::ranges::range_value_t<Items>> ToRecyclableList(Items&& items) {
    Scratch<std::ranges::range_value_t<Items>> copy;
    for (auto&& item : items) copy->push_back(item);
    return copy;
}

template <class Items>
std::string ToStringJoin(const Items& items, std::string_view join = {}) {
    std::string text;
    std::string_view before;
    for (const auto& item : items) {
        text += std::exchange(before, join);
        FormatArgument(item).AppendTo(text, {});
    }
    return text;
}

}  // namespace tallivar
