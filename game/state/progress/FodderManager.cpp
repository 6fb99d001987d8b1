/*
 * Keeps a count per item id and reports each change made during play. Changes go through `Change`,
 * or through an erase in `UseFodder`, and both end in `Announce`, which marks the save. Loading
 * fills the entries directly and so posts nothing.
 */
#include "game/state/progress/FodderManager.h"

#include <optional>

#include "game/Framework/events/EventName.h"
#include "game/state/progress/goods/Amounts.h"

namespace tallivar {

void Fodder::Describe(Fields<Fodder>& f) {
    f("id", &Fodder::id);
    f("num", &Fodder::num);
}

int FodderManager::Owned(int id) const {
    const auto found = fodderDictionary_.find(id);
    return found == fodderDictionary_.end() ? 0 : found->second.num;
}

void FodderManager::Cost(int id, int num) {
    if (GetFodder(id).num < num) return Log::Error("想要消耗超过拥有数量的Fodder");  // the player has less than that
    Change(id, std::int64_t{Owned(id)} - num);
}

void FodderManager::UseFodder(int id, int num) {
    if (!fodderDictionary_.contains(id)) return Log::Error("想要使用不存在的Fodder");  // the player has none
    const int before = Owned(id);
    // With 5 owned, using 3 leaves 2. Using 5 or 7 erases the entry and reports -5.
    if (before > num) return Change(id, std::int64_t{before} - num);
    fodderDictionary_.erase(id);
    Announce(id, before);
}

Fodder& FodderManager::EntryOf(int id) {
    Fodder& fodder = fodderDictionary_[id];
    fodder.id = id;
    return fodder;
}

// `exchange` stores the clamped number and returns the old one before `Announce` runs. Going from
// 5 to 8 therefore reports 3. The 64-bit parameter keeps the callers' sums from overflowing before
// they are clamped.
void FodderManager::Change(int id, std::int64_t wanted) { Announce(id, std::exchange(EntryOf(id).num, ClampedAmount(wanted))); }

void FodderManager::Announce(int id, int before) {
    MarkDirty();
    TellChange(std::int64_t{Owned(id)} - before, [id](int change) { PostGuarded(ON_FODDER_CHANGED, id, change); });
}

void FodderManager::OnExpose(UserSaveData& leaf) { WriteEntry(leaf, "fodderDictionary", fodderDictionary_); }

void FodderManager::OnDeExpose(const ISaveData& leaf) {
    std::map<int, std::optional<Fodder>> saved;
    ReadEntry(leaf, "fodderDictionary", saved);
    fodderDictionary_.clear();
    for (const auto& [id, fodder] : saved) {
        // The map's key supplies the id, and null entries are skipped.
        if (fodder) EntryOf(id).num = fodder->num;
    }
}

}  // namespace tallivar
