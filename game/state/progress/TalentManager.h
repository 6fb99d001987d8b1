#pragma once

#include <map>
#include <optional>
#include <vector>

#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

struct TalentVO;

// A talent of the player: its position in its row of talents, and the level that the player has learned.
struct TalentData {
    static void Describe(Fields<TalentData>& f);

    // Returns the talent's row in the table, or null if the table no longer contains it.
    const TalentVO* Config() const;
    // Returns the id of the group of rules (`AffixesVO`) that the talent gives at its current level. Empty if the talent isn't learned, or
    // if its row has no group for that level. Both are logged.
    std::optional<int> ActiveAffixesID() const;
    // Returns the ids of the rules that the talent gives at its current level. The hero gets one instance for each entry.
    std::vector<int> GetActiveAffixesEffect() const;

    int posIndex = 0;
    int TalentID = 0;
    int Lv = 0;
};

// The talents that the player learns between runs and pays with Coin. A level never decreases, even if the tables change. Talents that the
// save doesn't contain yet are added as not learned.
class TalentManager : public GameManagerBase<TalentManager> {
public:
    using TalentSet = std::map<int, std::vector<TalentData>>;  // by the number of the row in which they are shown

    static TalentSet CreateDefaultTalentSet();
    const TalentSet& Talents() const { return talentSet_; }

    // Return a talent or its level, and raise the level. A talent is given by its row and its position in it, both counted from 0. If there
    // is none, the results are null, 0 and false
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
