#pragma once

#include <cstdint>
#include <map>

#include "game/state/progress/goods/IStuffData.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// What the player has of one thing that is kept and counted, like a ticket.
struct Fodder : IStuffData {
    static void Describe(Fields<Fodder>& f);

    tallivar::StuffType StuffType() const override { return StuffType::Fodder; }
    int ID() const override { return id; }
    int Num() const override { return num; }
    void SetNum(int value) override { num = value; }

    int id = 0;
    int num = 0;
};

// The things that the player owns by number, such as tickets. Every change is posted as ON_FODDER_CHANGED, with what has really changed.
class FodderManager : public GameManagerBase<FodderManager> {
public:
    int Owned(int id) const;
    // An id that was never owned gets an entry with 0.
    const Fodder& GetFodder(int id) { return EntryOf(id); }
    const std::map<int, Fodder>& FodderDictionary() const { return fodderDictionary_; }

    void Add(int id, int num) { Change(id, std::int64_t{Owned(id)} + num); }
    // Takes nothing if there isn't enough.
    void Cost(int id, int num);
    // Takes as many as there are, and with the last one the entry.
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
