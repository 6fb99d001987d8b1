#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/battle/cards/windows/CardInfoHold.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class Button;
class HeroShowcase;
class Picture;
class Selectable;
class UIController;
class UIListComponent;
struct AgentVO;

// The portrait of a hero in the list.
class ComAgentSlot final : public Component {
public:
    static void Describe(Fields<ComAgentSlot>& f);

    Ref<Picture> iconAgent;
    Ref<UIController> ctrlUnlocked, ctrlSelected;  // page 1 if the hero is playable, or chosen

    void Refresh(const AgentVO& row, bool isChosen) const;
};

struct AgentSkillChoiceUIParam : IUIParam {
    explicit AgentSkillChoiceUIParam(int heroID) : heroID(heroID) {}

    int heroID;
};

class KeshAgentSkillChoiceParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshAgentSkillChoiceParam>& f);

    Ref<UIListComponent> listAgent, listSkill;
    Ref<HeroShowcase> showcase;
    Ref<Button> buttonReady, buttonDrinkShortcut, buttonRandom, btnClose;
    std::string txtNotUnlockAgent, txtNotUnlockSkill;  // text ids

    Event<> onFrame;
    void OnFrame() override { onFrame.Raise(); }
};

// The last window before a run, for choosing the hero and the special attack. The ready button starts the run.
class UI_Win_AgentSkillChoice final : public HubWindow<KeshAgentSkillChoiceParam> {
public:
    static std::shared_ptr<UI_Win_AgentSkillChoice> Instance();
    static void Show(int heroId);

    void OnClickReady();
    // Moves through the heroes without continuing at the other end. A locked hero can be marked, but isn't chosen.
    bool TryHandleTab(int step) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosing() override;
    FocusPage Page() const override;
    void OnConfirm(Selectable& focus) override;
    void PollShortcuts();

    void OnClickAgent(int index);
    void OnClickSkill(int skillId);
    void OnClickRandomSkill();
    void ChooseHero(int heroId, int preferredSkillId = 0);
    void ChooseSkill(int skillId);

    int IndexOfHero(int heroId) const;
    Selectable* ChosenCard() const;

    std::vector<const AgentVO*> defines_;  // playable heroes first
    int heroID_ = 0, skillID_ = 0;
    int heroCursorIndex_ = -1;
    bool hasShownRandomSkillFirstUseTip_ = false;
    CardInfoHold cardInfo_;
};

}  // namespace tallivar
