/*
 * Keeps at most one entry for each name in a short, unsorted list that is searched linearly, with
 * the base map's sprite held beside it.
 */
#include "engine/render/materials/Values.h"

namespace tallivar {

void Values::Set(ValueName name, ShaderValue value) {
    const auto entry = std::ranges::find(entries_, name, &Entry::name);
    if (entry != entries_.end()) {
        entry->value = value;
    } else {
        entries_.push_back({name, value});
    }
}

void Values::Clear(ValueName name) {
    // The sprite isn't in entries_, so it has to be dropped separately.
    if (name == values::baseMap) baseMap_ = nullptr;
    std::erase_if(entries_, [&](const Entry& entry) { return entry.name == name; });
}

void Values::ClearAll() {
    entries_.clear();
    baseMap_ = nullptr;
}

}  // namespace tallivar
