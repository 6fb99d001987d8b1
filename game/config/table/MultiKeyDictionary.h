#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <tuple>
#include <unordered_map>
#include <utility>

namespace tallivar {

// A hash map with a key of several values, so that look-ups don't have to build a text:
//
//     MultiKeyDictionary<const RewardDataVO*, int, int> dropsByCreatureAndWave;      // the value's type, then the parts of the key
template <class Value, class... Parts>
class MultiKeyDictionary {
public:
    using Key = std::tuple<Parts...>;

    struct Hash {
        std::size_t operator()(const Key& key) const {
            std::uint32_t hash = 17;
            std::apply([&](const Parts&... parts) { ((hash = hash * 31 + static_cast<std::uint32_t>(std::hash<Parts>{}(parts))), ...); },
                       key);
            return hash;
        }
    };

    // Functions that change the map. If the key exists, Add throws and Set replaces the value. GetOrAdd creates a missing value.
    void Add(const Parts&... parts, Value value) {
        if (!items_.try_emplace(Key(parts...), std::move(value)).second) throw std::invalid_argument("The key has been added before.");
    }
    void Set(const Parts&... parts, Value value) { items_.insert_or_assign(Key(parts...), std::move(value)); }
    Value& GetOrAdd(const Parts&... parts) { return items_[Key(parts...)]; }
    bool Remove(const Parts&... parts) { return items_.erase(Key(parts...)) > 0; }
    void Clear() { items_.clear(); }

    // Functions that read the map. If the key is missing, Find returns null and Get throws.
    bool ContainsKey(const Parts&... parts) const { return items_.contains(Key(parts...)); }
    const Value& Get(const Parts&... parts) const { return items_.at(Key(parts...)); }
    const Value* Find(const Parts&... parts) const {
        const auto found = items_.find(Key(parts...));
        return found == items_.end() ? nullptr : &found->second;
    }
    Value* Find(const Parts&... parts) { return const_cast<Value*>(std::as_const(*this).Find(parts...)); }
    int Count() const { return static_cast<int>(items_.size()); }

    // For loops over all entries. Their order is undefined.
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

private:
    std::unordered_map<Key, Value, Hash> items_;
};

}  // namespace tallivar
