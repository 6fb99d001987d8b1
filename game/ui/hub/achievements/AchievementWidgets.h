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

// What a cell and the detail panel both show: the stamp, what to do, how far it is, and the reward with the button that claims it.
class AchievementFace : public Component {
public:
    static void Describe(Fields<AchievementFace>& f);

    Ref<Picture> icon, progressBar;
    Ref<Label> txtAchiveDes, txtProgress;
    Ref<Label> txtName, txtUnlockDes;  // these two may be left out
    Ref<UIController> ctrlState;       // in progress, claimable, claimed
    Ref<ComStuffAmount> reward;
    Ref<Button> btnReward;  // posts "ON_CLICK_ACHIEVEMENT_REWARD"

    int AchievementID() const { return achievementId_; }
    void Show(const AchievementShowData& view);

private:
    int achievementId_ = -1;
};

// A cell of the window's list.
class ComAchievement final : public UIButton {
public:
    static void Describe(Fields<ComAchievement>& f);

    Ref<AchievementFace> face;
    Ref<UIController> CtrlSelected;

private:
    void OnClick() override;
};

inline constexpr EventKey<ComAchievement*> ON_CLICK_COMACHIEVEMENT{"ON_CLICK_COMACHIEVEMENT"};

// The square's entry. Its red dot shows while a reward waits.
class BtnAchievement final : public Component {
public:
    static void Describe(Fields<BtnAchievement>& f);

    Ref<UIController> ctrlRedDot;

    void Refresh();

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }
};

// The square's short list of what to claim or to do next. A click claims.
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
