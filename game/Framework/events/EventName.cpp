/*
 * Builds each event name of a prefix and an id once, and keeps it in a table grouped by the
 * prefix's hash.
 */
#include "game/Framework/events/EventName.h"

#include <unordered_map>

#include "engine/core/The.h"

namespace tallivar {
namespace {

struct NamesWithIds {
    std::unordered_map<std::uint64_t, std::unordered_map<int, std::string>> byPrefix;
};

}  // namespace

const std::string& WithId(std::string_view prefix, int id) {
    // Inserting into an unordered_map moves no elements, so references returned earlier stay
    // valid.
    std::string& name = The<NamesWithIds>().byPrefix[EventHash(prefix)][id];
    if (name.empty()) name = std::string(prefix) + std::to_string(id);
    return name;
}

void EventNameCache::Trim(std::string_view prefix) {
    auto& names = The<NamesWithIds>().byPrefix[EventHash(prefix)];
    if (std::ssize(names) > MaxPerPrefix) names.clear();
}

void EventNameCache::ClearAll() { The<NamesWithIds>().byPrefix.clear(); }

}  // namespace tallivar
