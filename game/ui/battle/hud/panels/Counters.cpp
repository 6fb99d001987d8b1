// Small panels of the battle view that show one value of the run and update themselves.
#include <optional>
#include <string_view>
#include <utility>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/text/I18n.h"
#include "game/meta/achievements/pass/BattlePassQuestDataManager.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/records/VSBattlePassController.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// Shows the tokens that can be spent in the shop, counting up or down to a new value.
class BtnShopEnergy final : public UIComponent {
public:
    static constexpr float CountSeconds = 0.5f;

    static void Describe(Fields<BtnShopEnergy>& f);

    Ref<Label> txtEnergy;

    void OnEnabled() override {
        UIComponent::OnEnabled();
        Visitor::EventCenter()->AddListener(ON_SHOPENERGY_CHANGED, this, &BtnShopEnergy::RefreshToken);
        // Changes made while the button was disabled didn't reach it, so the value is fetched once
        // here. The label counts on from the number it had reached before, which is 0 the first
        // time.
        RefreshToken();
    }

    void OnDisabled() override {
        UIComponent::OnDisabled();
        Visitor::EventCenter()->RemoveListenersOf(this);
    }

private:
    void RefreshToken() {
        const BattleSession* run = VSBattleManager::CurrentSession();
        if (!run) return;
        // Shown() still uses the old target and time here, so it must be read before both are
        // replaced. A change in the middle of a count then goes on from the number on screen:
        // halfway from 10 to 20, a new target of 30 starts at 15.
        start_ = Shown();
        target_ = static_cast<float>(run->Shop->CurrentTokenValue());
        elapsed_ = 0;
        // A step of zero seconds writes the starting number at once without using up any of the
        // count.
        OnUpdate(0);
    }

    void OnUpdate(float deltaTime) override {
        if (elapsed_ >= CountSeconds) return;
        elapsed_ += deltaTime;
        SetText(txtEnergy, "{0}", RoundToInt(Shown()));
    }

    float Shown() const { return Lerp(start_, target_, elapsed_ / CountSeconds); }

    float start_ = 0, target_ = 0, elapsed_ = 0;
};

void BtnShopEnergy::Describe(Fields<BtnShopEnergy>& f) {
    f.Base<UIComponent>();
    f("txtEnergy", &BtnShopEnergy::txtEnergy);
}
REGISTER(BtnShopEnergy);

// The amount of Coin collected in this run.
class RunPurse final : public Component {
public:
    static void Describe(Fields<RunPurse>& f);

    Ref<Label> txtCoins;
    Event<> onGain;

    void OnFrame() override {
        const BattleSession* run = VSBattleManager::CurrentSession();
        const int coins = run ? run->Data->markStatistics.GetPickedCoinNum() : 0;
        SetText(txtCoins, "{0}", coins);
        // The exchange stores the new count and yields the previous one, so going from 3 to 5
        // raises the event once, not twice, and the next frame compares 5 with 5. A fall raises
        // nothing; without a run the stored count goes back to 0.
        if (coins > std::exchange(coins_, coins)) onGain.Raise();
    }

private:
    int coins_ = 0;
};

void RunPurse::Describe(Fields<RunPurse>& f) {
    f("txtCoins", &RunPurse::txtCoins);
    f("onGain", &RunPurse::onGain);
}
REGISTER(RunPurse);

// The hero's level and the experience towards the next one.
class UI_ExpBar final : public UIComponent {
public:
    static void Describe(Fields<UI_ExpBar>& f);

    Ref<Picture> image;
    Ref<Label> txtLv;

    void OnEnabled() override {
        UIComponent::OnEnabled();
        Visitor::EventCenter()->AddListener(CHARACTER_ADD_EXP, this, &UI_ExpBar::ShowExperience);
        // A new level changes the number as well as the bar, so it needs Init, while a plain gain
        // of experience only moves the bar.
        Visitor::EventCenter()->AddListener(CHARACTER_LEVEL_UP, this, &UI_ExpBar::Init);
        Visitor::Localization()->AddListener(CHANGED, this, &UI_ExpBar::Init);
        Init();
    }

    void OnDisabled() override {
        UIComponent::OnDisabled();
        Visitor::EventCenter()->RemoveListenersOf(this);
        Visitor::Localization()->RemoveListenersOf(this);
    }

    void Init() override {
        ShowExperience();
        // Without a hero, the bar and the label keep what they showed.
        if (const CharacterTotalController* hero = RoleAssetManager::Hero()) RefreshByCustomData(txtLv, hero->status->Lv);
    }

private:
    void ShowExperience() {
        if (const CharacterTotalController* hero = RoleAssetManager::Hero()) image->SetFill(hero->status->EXPRate());
    }
};

void UI_ExpBar::Describe(Fields<UI_ExpBar>& f) {
    f.Base<UIComponent>();
    f("image", &UI_ExpBar::image);
    f("txtLv", &UI_ExpBar::txtLv);
}
REGISTER(UI_ExpBar);

// A count that follows a sentence takes the place of its full stop.
std::string_view WithoutFullStop(std::string_view sentence) {
    // At most one stop of each kind is removed, so "Win.." becomes "Win.". The result is a view of
    // the caller's characters and must not outlive them.
    for (const std::string_view stop : {".", "。"}) {
        if (sentence.ends_with(stop)) sentence.remove_suffix(stop.size());
    }
    return sentence;
}

// The battle pass quest that was chosen for this run, if any.
class QuestLine final : public Component {
public:
    static void Describe(Fields<QuestLine>& f);

    Ref<SceneObject> groupBattlePassQuest;
    Ref<Label> txtBattlePassQuest;
    Ref<UIController> ctrlBattlePassQuestState;  // pages: in progress, completed

    void OnCreated() override {
        // The words depend on the language, but the id and the progress don't. Forgetting what is
        // shown makes the next frame see a difference and write the text again.
        Visitor::Localization()->AddListener(CHANGED, this, [this] { shown_ = nothing; });
    }

    void OnFrame() override {
        const BattleSession* run = VSBattleManager::CurrentSession();
        const VSBattlePassController* quests = run ? run->BattlePassController.get() : nullptr;
        const bool isChosen = quests && quests->currentBattlePassQuest;
        groupBattlePassQuest->SetActive(isChosen);
        const std::pair now = isChosen ? std::pair(quests->currentBattlePassQuest->id, quests->prog.Progress) : nothing;
        // The text and the page are updated only when the quest or its progress differs from what
        // is shown. The pair is stored even when there is no quest, so a quest that goes away and
        // comes back is written anew.
        if (std::exchange(shown_, now) == now || !isChosen) return;

        const BattlePassQuestRuntimeDefinition& quest = *quests->currentBattlePassQuest->RuntimeDefinition;
        // Progress beyond the target is cut off in the text only: 12 of 10 is shown as 10/10.
        SetText(txtBattlePassQuest, "{0} ({1}/{2})", WithoutFullStop(ToLocalizeStr(quest.CompleteDesc())),
                std::min(now.second, quest.targetValue), quest.targetValue);
        // This must be read before the page is switched. The sound then comes with the change to
        // the completed page, and not again when the progress goes on or the language changes.
        const bool wasDone = ctrlBattlePassQuestState->SelectedIndex() == 1;
        ctrlBattlePassQuestState->SetSelectedIndex(quests->prog.completed);
        if (quests->prog.completed && !wasDone) PlaySound("QuestDone");
    }

private:
    // The progress of -1 keeps this apart from a quest that stands at 0.
    static constexpr std::pair nothing{0, -1};

    std::pair<int, int> shown_ = nothing;  // quest id and progress
};

void QuestLine::Describe(Fields<QuestLine>& f) {
    f("groupBattlePassQuest", &QuestLine::groupBattlePassQuest);
    f("txtBattlePassQuest", &QuestLine::txtBattlePassQuest);
    f("ctrlBattlePassQuestState", &QuestLine::ctrlBattlePassQuestState);
}
REGISTER(QuestLine);

}  // namespace tallivar
