#pragma once

#include <map>
#include <optional>
#include <vector>

#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

struct TalentVO;

// One talent in its line, and how far it is learned.
struct TalentData {
    static void Describe(Fields<TalentData>& f);

    // Null if the tables no longer have it.
    const TalentVO* Config() const;
    // The affix that its level grants. None, with a log line, if it isn't learned or its row has none for that level.
    std::optional<int> ActiveAffixesID() const;
    // The ids of that affix's rules, one for each instance that the hero gets.
    std::vector<int> GetActiveAffixesEffect() const;

    int posIndex = 0;
    int TalentID = 0;
    int Lv = 0;
};

// What the player learns between runs, for Coin. A level never falls, whatever the tables say by now. Talents that
// are newer than the save join it unlearned.
class TalentManager : public GameManagerBase<TalentManager> {
public:
    using TalentSet = std::map<int, std::vector<TalentData>>;  // by line

    static TalentSet CreateDefaultTalentSet();
    const TalentSet& Talents() const { return talentSet_; }

    // By line and place in it, both from 0. Where there is no talent: null, 0, false
    const TalentData* GetTalentData(int index, int pos) const;
    int GetTalentLv(int index, int pos) const;
    bool RequestUpgradeTalent(int index, int pos);

    // The ids of the rules of all that is learned. A run attaches them to its hero.
    std::vector<int> GetAllActiveAffixesEffect() const;

    void Init() override { talentSet_ = CreateDefaultTalentSet(); }

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    TalentSet talentSet_;
};

}  // namespace tallivar
