#pragma once

#include <vector>

#include "engine/core/scene/Component.h"
#include "game/Framework/events/EventKey.h"
#include "game/config/enums/HubKinds.h"
#include "game/ui/components/press/UIButton.h"

namespace tallivar {

class Button;
class ComStuffAmount;
class Label;
class Picture;
class UIController;
class UIListComponent;
struct AchievementShowData;

// The information that list cells and the detail panel both show: the stamp, the task, the progress, and the reward with a button to claim
// it.
class AchievementFace : public Component {
public:
    static void Describe(Fields<AchievementFace>& f);

    Ref<Picture> icon, progressBar;
    Ref<Label> txtAchiveDes, txtProgress;
    Ref<Label> txtName, txtUnlockDes;  // these two are optional
    Ref<UIController> ctrlState;       // pages: in progress, claimable, claimed
    Ref<ComStuffAmount> reward;
    Ref<Button> btnReward;  // posts "ON_CLICK_ACHIEVEMENT_REWARD"

    int AchievementID() const { return achievementId_; }
    void Show(const AchievementShowData& view);

private:
    int achievementId_ = -1;
};

// One cell in the list of achievements.
class ComAchievement final : public UIButton {
public:
    static void Describe(Fields<ComAchievement>& f);

    Ref<AchievementFace> face;
    Ref<UIController> CtrlSelected;

private:
    void OnClick() override;
};

inline constexpr EventKey<ComAchievement*> ON_CLICK_COMACHIEVEMENT{"ON_CLICK_COMACHIEVEMENT"};

// The button in the square that opens the achievements. It has a red dot while a reward can be claimed.
class BtnAchievement final : public Component {
public:
    static void Describe(Fields<BtnAchievement>& f);

    Ref<UIController> ctrlRedDot;

    void Refresh();

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }
};

// A short list in the square with the achievements to claim or complete next. A click claims the reward.
class ListAchievementTarget final : public Component {
public:
    static void Describe(Fields<ListAchievementTarget>& f);

    Ref<UIListComponent> listAchievement;
    int maxShowCount = 4;
    std::vector<AchievementTag> requireAnyTags;

    void Refresh();

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }
};

}  // namespace tallivar
