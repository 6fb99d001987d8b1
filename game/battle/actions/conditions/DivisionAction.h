#pragma once

#include <vector>

#include "game/battle/actions/Actions.h"

namespace tallivar {

// Splits a creature into itself and copies, which share its health evenly.
class DivisionAction final : public ActionBase {
public:
    static constexpr float copyDistance = 1;
    static constexpr float copyInvincibleTime = 1.5f;

    static void Describe(Fields<DivisionAction>& f);

    int divisionNum = 1;  // copies per split

    // Returns false for a dead creature, and once it has split as often as the settings allow.
    bool Division();
    int DivisionCount() const { return divisionCount_; }
    // The actions of the copies from the latest split.
    std::vector<Ref<DivisionAction>> divisionList;

    void ResetAction() override;

private:
    int divisionCount_ = 0;
};

}  // namespace tallivar
