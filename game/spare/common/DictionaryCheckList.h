#pragma once

#include <algorithm>
#include <functional>
#include <type_traits>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/SimplePool.h"

namespace tallivar {

enum class DictionaryCheckType { Add, Remove };

// Compares a list with its previous contents, and reports what was added and removed: who is seen by a sensor, or who stands on a plate.
// Stores the T of each object by the id of the scene object or component in the list.
template <class T>
class DictionaryCheckList {
public:
    using CheckItem = std::function<bool(T&)>;

    // Reports all additions before all removals. A removed object may already be destroyed.
    Event<Ref<T>, DictionaryCheckType> OnCheckListChangeEventHandle;

    // Updates the list. `present` contains Refs to scene objects or components. Only those that the filter accepts are added or kept.
    template <class Refs>
    void CheckList(const Refs& present, const CheckItem& accepts = {}) {
        Scratch<Ref<T>> came, went;
        std::erase_if(entries_, [&](const Entry& entry) {
            const bool isListed = std::ranges::find(present, entry.key, &RefBase::Id) != std::ranges::end(present);
            const bool stays = isListed && (!accepts || (entry.value && accepts(*entry.value)));
            if (!stays) went->push_back(entry.value);
            return !stays;
        });
        for (const auto& listed : present) {
            T* value = listed && !ContainsKey(listed.Id()) ? listed->template Get<T>() : nullptr;
            if (!value || (accepts && !accepts(*value))) continue;
            entries_.push_back({listed.Id(), value});
            came->push_back(value);
        }

        for (const Ref<T>& value : came) OnCheckListChangeEventHandle.Raise(value, DictionaryCheckType::Add);
        for (const Ref<T>& value : went) OnCheckListChangeEventHandle.Raise(value, DictionaryCheckType::Remove);
    }

    int Count() const { return static_cast<int>(entries_.size()); }
    bool ContainsKey(ObjectId key) const { return std::ranges::find(entries_, key, &Entry::key) != entries_.end(); }
    // Returns the object with this key, or null.
    Ref<T> Item(ObjectId key) const {
        const auto found = std::ranges::find(entries_, key, &Entry::key);
        return found == entries_.end() ? nullptr : found->value;
    }
    // Removes all entries without reporting them.
    void Clear() { entries_.clear(); }

private:
    struct Entry {
        ObjectId key;
        Ref<T> value;
    };

    std::vector<Entry> entries_;
};

}  // namespace tallivar
