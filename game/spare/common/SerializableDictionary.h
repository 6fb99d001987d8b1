#pragma once

#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/core/Object.h"

namespace tallivar {

// A map that is saved as a list of keys and a list of values, for keys that can't be written as text. Other maps can be described directly.
template <class Key, class Value>
class SerializableDictionary {
public:
    static void Describe(Fields<SerializableDictionary>& f) {
        f("_keys", &SerializableDictionary::keys_);
        f("_values", &SerializableDictionary::values_);
        f.AfterReading(&SerializableDictionary::PairUp);
    }

    int Count() const { return static_cast<int>(keys_.size()); }
    const std::vector<Key>& GetKey() const { return keys_; }
    bool ContainsKey(const Key& key) const { return PlaceOf(key) < keys_.size(); }
    // Returns the value for a key, or the default value if there is no such key.
    Value Item(const Key& key) const { return ContainsKey(key) ? values_[PlaceOf(key)] : Value{}; }

    // Adds a new key. Throws std::invalid_argument if it already exists.
    void Add(Key key, Value value) {
        if (ContainsKey(key)) throw std::invalid_argument("The dictionary has this key already");
        keys_.push_back(std::move(key));
        values_.push_back(std::move(value));
    }
    void SetItem(Key key, Value value) {
        if (!ContainsKey(key)) return Add(std::move(key), std::move(value));
        values_[PlaceOf(key)] = std::move(value);
    }
    void Remove(const Key& key) {
        const size_t place = PlaceOf(key);
        if (place == keys_.size()) return;
        keys_.erase(keys_.begin() + place);
        values_.erase(values_.begin() + place);
    }

private:
    size_t PlaceOf(const Key& key) const { return std::find(keys_.begin(), keys_.end(), key) - keys_.begin(); }

    // Checks the two lists after reading. If one is longer than the other, its surplus items are removed.
    void PairUp() {
        std::vector<Key> keys = std::exchange(keys_, {});
        std::vector<Value> values = std::exchange(values_, {});
        for (size_t place = 0; place < std::min(keys.size(), values.size()); ++place) Add(std::move(keys[place]), std::move(values[place]));
    }

    std::vector<Key> keys_;
    std::vector<Value> values_;
};

}  // namespace tallivar
