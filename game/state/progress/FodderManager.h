#pragma once

#include <cstdint>
#include <map>

#include "game/state/progress/goods/IStuffData.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// The number of tickets, or of another countable item, that the player owns.
struct Fodder : IStuffData {
    static void Describe(Fields<Fodder>& f);

    tallivar::StuffType StuffType() const override { return StuffType::Fodder; }
    int ID() const override { return id; }
    int Num() const override { return num; }
    void SetNum(int value) override { num = value; }

    int id = 0;
    int num = 0;
};

// The countable items that the player owns, such as tickets. Every change is posted as ON_FODDER_CHANGED, with the number that was really
// added or removed.
class FodderManager : public GameManagerBase<FodderManager> {
public:
    int Owned(int id) const;
    // Returns the player's number of an item. If the player never owned it, an entry with 0 is created.
    const Fodder& GetFodder(int id) { return EntryOf(id); }
    const std::map<int, Fodder>& FodderDictionary() const { return fodderDictionary_; }

    void Add(int id, int num) { Change(id, std::int64_t{Owned(id)} + num); }
    // Removes this number of items. If the player has fewer, nothing is removed.
    void Cost(int id, int num);
    // Removes this number of items, or all if the player has fewer. If none is left, the item's entry is removed, too.
    void UseFodder(int id, int num);

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    Fodder& EntryOf(int id);
    void Change(int id, std::int64_t wanted);
    void Announce(int id, int before);

    std::map<int, Fodder> fodderDictionary_;
};

}  // namespace tallivar
