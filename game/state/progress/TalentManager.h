#pragma once

#include <map>
#include <optional>
#include <vector>

#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

struct TalentVO;

// A talent with its position in its line and its level.
struct TalentData {
    static void Describe(Fields<TalentData>& f);

    // Null if the tables no longer contain the talent.
    const TalentVO* Config() const;
    // The affix of the current level. Empty, with a log entry, if the talent isn't learned or its row has no affix for that level.
    std::optional<int> ActiveAffixesID() const;
    // The ids of that affix's rules. The hero gets one instance for each entry.
    std::vector<int> GetActiveAffixesEffect() const;

    int posIndex = 0;
    int TalentID = 0;
    int Lv = 0;
};

// The talents that the player learns between runs, for Coin. A level never decreases, even if the tables change. Talents that are newer
// than the save are added as not learned.
class TalentManager : public GameManagerBase<TalentManager> {
public:
    using TalentSet = std::map<int, std::vector<TalentData>>;  // by line

    static TalentSet CreateDefaultTalentSet();
    const TalentSet& Talents() const { return talentSet_; }

    // By line and position, both counted from 0. If there is no talent, they return null, 0 and false
    const TalentData* GetTalentData(int index, int pos) const;
    int GetTalentLv(int index, int pos) const;
    bool RequestUpgradeTalent(int index, int pos);

    // The ids of the rules of all learned talents. A run attaches these rules to its hero.
    std::vector<int> GetAllActiveAffixesEffect() const;

    void Init() override { talentSet_ = CreateDefaultTalentSet(); }

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    TalentSet talentSet_;
};

}  // namespace tallivar
