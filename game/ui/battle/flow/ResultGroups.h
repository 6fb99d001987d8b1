// The contents of the result window, for a victory and for a defeat.
#pragma once

#include <string>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class ComExtraEnhanceList;
class FigureImage;
class Label;
struct MarkStatistics;

class ResultGroup : public Component {
public:
    static void Describe(Fields<ResultGroup>& f);

    Ref<Label> txtEp;  // the closing line: a random one of the texts with the ids in `epList`
    std::vector<std::string> epList;
    Ref<Label> txtTotalEnergy, txtKillCount, txtKillerName, txtDeadPos;
    Ref<ComExtraEnhanceList> comExtraEnhanceList;
    // The picture of the hero. It gets the skeleton of the run's hero, and plays an animation of its own with it.
    Ref<FigureImage> heroFigure;

    void Refresh(const MarkStatistics& statistics);

private:
    virtual void RefreshKillerName() = 0;
};

// The result window's contents after a victory. Shows the names of the hero and the special attack.
class GroupWinning final : public ResultGroup {
    void RefreshKillerName() override;
};

// The result window's contents after a defeat. Shows the name of the last attacker, or `emptyLastAttack` if the hero is still alive.
class GroupDefeat final : public ResultGroup {
public:
    static void Describe(Fields<GroupDefeat>& f);

    std::string emptyLastAttack;

    void OnCreated() override;

private:
    void RefreshKillerName() override;
};

}  // namespace tallivar
