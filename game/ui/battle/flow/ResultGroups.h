// What the result window tells of a run, for each of its two endings.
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

    Ref<Label> txtEp;  // one of `epList`, at random
    std::vector<std::string> epList;
    Ref<Label> txtTotalEnergy, txtKillCount, txtKillerName, txtDeadPos;
    Ref<ComExtraEnhanceList> comExtraEnhanceList;
    // It takes the hero's skeleton, and plays its own animation on that.
    Ref<FigureImage> heroFigure;

    void Refresh(const MarkStatistics& statistics);

private:
    virtual void RefreshKillerName() = 0;
};

// Names the hero and the special attack.
class GroupWinning final : public ResultGroup {
    void RefreshKillerName() override;
};

// Names who dealt the last blow.
class GroupDefeat final : public ResultGroup {
public:
    static void Describe(Fields<GroupDefeat>& f);

    std::string emptyLastAttack;

private:
    void RefreshKillerName() override;
};

}  // namespace tallivar
