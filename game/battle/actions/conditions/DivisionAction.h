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

    int divisionNum = 1;  // number of copies that each split creates

    // Splits the creature. Returns false if it is dead, or has already split as often as the settings allow.
    bool Division();
    int DivisionCount() const { return divisionCount_; }
    // The copies that the latest split has created, each represented by its own DivisionAction.
    std::vector<Ref<DivisionAction>> divisionList;

    void ResetAction() override;

private:
    int divisionCount_ = 0;
};

}  // namespace tallivar
