#include "game/ui/hub/departure/UI_Win_AgentSkillChoice.h"

#include <ranges>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"
#include "game/common/RandomValues.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/InputActionId.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/input/bindings/InputCenter.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/hub/departure/ComAgentSkillChoice.h"
#include "game/ui/hub/departure/HeroShowcase.h"
#include "game/ui/hub/departure/UI_Win_LevelChoice.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"
#include "game/ui/hub/drinks/UI_Win_Drink.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "game/world/hub/FerryDeparture.h"

namespace tallivar {
namespace {

bool IsListedAgentPlayable(const AgentVO* row) { return AgentManager::Instance()->IsAgentPlayable(row->id); }

// The random choice is offered on the highest difficulties.
bool OffersRandomSkill() {
    constexpr int howMany = 2;
    const int chosen = PlayerManager::Instance()->PlayerData().SelectedDifficulty;
    return std::ranges::any_of(BattleHardLevelCfg::Instance().Shown() | std::views::reverse | std::views::take(howMany),
                               [chosen](const BattleHardLevelVO* row) { return row->difficultyLevel == chosen; });
}

void StoreRandomPick(int heroId, int skillId) {
    PlayerManager& player = *PlayerManager::Instance();
    player.SetRandomAgentSkillHeroID(heroId);
    player.SetRandomAgentSkillID(skillId);
    player.SetPendingRandomAgentSkillBuff(false);
}

int InitialSkill(const AgentRuntimeState& agent, int preferred) {
    const auto isOwned = [&](int id) { return std::ranges::count(agent.OwnedSkillIds, id) > 0; };
    for (const int wish : {preferred, PlayerManager::Instance()->PlayerData().SelectedHAtkSkillID}) {
        if (isOwned(wish)) return wish;
    }
    const auto first = std::ranges::find_if(agent.ConfiguredSkillIds, isOwned);
    return first == agent.ConfiguredSkillIds.end() ? agent.DefaultSkillId : *first;
}

}  // namespace

void ComAgentSlot::Describe(Fields<ComAgentSlot>& f) {
    f("iconAgent", &ComAgentSlot::iconAgent);
    f("ctrlUnlocked", &ComAgentSlot::ctrlUnlocked);
    f("ctrlSelected", &ComAgentSlot::ctrlSelected);
}
REGISTER(ComAgentSlot);

void ComAgentSlot::Refresh(const AgentVO& row, bool isChosen) const {
    iconAgent->SetSprite(SpriteManager::Instance()->GetSprite(row.icon));
    ctrlUnlocked->SetSelectedIndex(IsListedAgentPlayable(&row));
    ctrlSelected->SetSelectedIndex(isChosen);
}

void KeshAgentSkillChoiceParam::Describe(Fields<KeshAgentSkillChoiceParam>& f) {
    f.Base<KeshWindowParam>();
    f("listAgent", &KeshAgentSkillChoiceParam::listAgent);
    f("listSkill", &KeshAgentSkillChoiceParam::listSkill);
    f("showcase", &KeshAgentSkillChoiceParam::showcase);
    f("buttonReady", &KeshAgentSkillChoiceParam::buttonReady);
    f("buttonDrinkShortcut", &KeshAgentSkillChoiceParam::buttonDrinkShortcut);
    f("buttonRandom", &KeshAgentSkillChoiceParam::buttonRandom);
    f("btnClose", &KeshAgentSkillChoiceParam::btnClose);
    f("txtNotUnlockAgent", &KeshAgentSkillChoiceParam::txtNotUnlockAgent);
    f("txtNotUnlockSkill", &KeshAgentSkillChoiceParam::txtNotUnlockSkill);
}
REGISTER(KeshAgentSkillChoiceParam);

// ---- Opening and closing

std::shared_ptr<UI_Win_AgentSkillChoice> UI_Win_AgentSkillChoice::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_AgentSkillChoice>("UI_Win_AgentSkillChoice");
}
REGISTER_SCREEN(UI_Win_AgentSkillChoice);

void UI_Win_AgentSkillChoice::Show(int heroId) { OpenDealt(Instance(), std::make_shared<AgentSkillChoiceUIParam>(heroId)); }

void UI_Win_AgentSkillChoice::OnInitialize() {
    Bind(Parts().buttonReady, [this] { OnClickReady(); });
    Bind(Parts().buttonDrinkShortcut, [] { OpenDealt(UI_Win_Drink::Instance()); });
    Bind(Parts().buttonRandom, [this] { OnClickRandomSkill(); });
    Bind(Parts().btnClose, [this] { CloseSelf(); });
    Parts().onFrame.Add(this, &UI_Win_AgentSkillChoice::PollShortcuts);
}

void UI_Win_AgentSkillChoice::OnShowing(const UIParam& param) {
    StoreRandomPick(0, 0);
    if (const auto choice = ParamAs<AgentSkillChoiceUIParam>(param)) heroID_ = choice->heroID;

    defines_ = AgentCfg::Instance().ConfigList();
    std::erase_if(defines_, [](const AgentVO* row) { return row->onlyShowAfterUnlock && !IsListedAgentPlayable(row); });
    std::ranges::stable_partition(defines_, IsListedAgentPlayable);
    if (IndexOfHero(heroID_) < 0 || !AgentManager::Instance()->IsAgentPlayable(heroID_))
        heroID_ = defines_.empty() ? 0 : defines_.front()->id;

    ChooseHero(heroID_);
    Parts().buttonRandom->GetObject().SetActive(OffersRandomSkill());
    Parts().buttonDrinkShortcut->GetObject().SetActive(IsEntryOpen(OutsideEntry::Drink));
}

void UI_Win_AgentSkillChoice::OnClosing() {
    HubWindow::OnClosing();
    cardInfo_.Release();
}

void UI_Win_AgentSkillChoice::PollShortcuts() {
    const Selectable* focus = SelectFormsManager::CurrentSelect();
    cardInfo_.Update(IsInCharge() && focus ? focus->Get<ComAgentSkillChoice>() : nullptr);
    if (!IsInCharge() || !InputCenter::TakeActionDown(0, InputActionId::RefreshCommodity)) return;
    OnClickRandomSkill();
}

// ---- Choosing

int UI_Win_AgentSkillChoice::IndexOfHero(int heroId) const {
    const auto found = std::ranges::find(defines_, heroId, &AgentVO::id);
    return found == defines_.end() ? -1 : static_cast<int>(found - defines_.begin());
}

void UI_Win_AgentSkillChoice::ChooseHero(int heroId, int preferredSkillId) {
    heroID_ = heroId;
    heroCursorIndex_ = IndexOfHero(heroId);
    Parts().listAgent->Rebuild(static_cast<int>(defines_.size()), [this](int index, SceneObject& slot) {
        slot.Need<ComAgentSlot>().Refresh(*defines_[index], defines_[index]->id == heroID_);
        Bind(slot.Need<Button>(), [this, index] { OnClickAgent(index); });
    });

    const AgentRuntimeState agent = AgentManager::Instance()->GetAgentState(heroId);
    Parts().showcase->Show(agent.Config);
    Parts().listSkill->Rebuild(static_cast<int>(agent.ConfiguredSkillIds.size()), [&](int index, SceneObject& item) {
        ComAgentSkillChoice& card = item.Need<ComAgentSkillChoice>();
        card.Refresh(agent.ConfiguredSkillIds[index]);
        Bind(card.button, [this, id = card.SkillId()] { OnClickSkill(id); });
    });
    ChooseSkill(InitialSkill(agent, preferredSkillId));
}

void UI_Win_AgentSkillChoice::ChooseSkill(int skillId) {
    skillID_ = skillId;
    for (const Ref<SceneObject>& item : Parts().listSkill->Items()) {
        const ComAgentSkillChoice& card = item->Need<ComAgentSkillChoice>();
        card.SetChosen(card.SkillId() == skillId);
    }
}

void UI_Win_AgentSkillChoice::OnClickAgent(int index) {
    heroCursorIndex_ = index;
    if (!IsListedAgentPlayable(defines_[index])) return UI_Win_MessageTip::Refuse(ToLocalizeStr(Parts().txtNotUnlockAgent));
    ChooseHero(defines_[index]->id);
}

void UI_Win_AgentSkillChoice::OnClickSkill(int skillId) {
    if (!AgentManager::Instance()->IsSkillOwned(skillId)) return UI_Win_MessageTip::Refuse(ToLocalizeStr(Parts().txtNotUnlockSkill));
    ChooseSkill(skillId);
}

void UI_Win_AgentSkillChoice::OnClickRandomSkill() {
    std::vector<std::pair<int, int>> candidates;
    for (const AgentVO* row : defines_) {
        for (const int skillId : row->skillIDs) {
            if (AgentManager::Instance()->IsSkillSelectableForBattle(skillId)) candidates.emplace_back(row->id, skillId);
        }
    }
    if (!OffersRandomSkill() || candidates.empty()) return;

    const auto [heroId, skillId] = GetRandomValueFromList(candidates);
    StoreRandomPick(heroId, skillId);
    ChooseHero(heroId, skillId);
    Focus(ChosenCard());
    if (!std::exchange(hasShownRandomSkillFirstUseTip_, true)) UI_Win_MessageTip::ShowTip(ToLocalizeStr("9000_261"));
}

void UI_Win_AgentSkillChoice::OnClickReady() {
    FerryDeparture* ferry = FerryDeparture::CurrentInstance();
    if (!ferry || FerryDeparture::IsInProgress() || !AgentManager::Instance()->IsSkillSelectableForBattle(skillID_)) return;

    PlayerManager& player = *PlayerManager::Instance();
    player.SetPendingRandomAgentSkillBuff(player.PlayerData().RandomAgentSkillHeroID == heroID_ &&
                                          player.PlayerData().RandomAgentSkillID == skillID_);
    ferry->Begin(heroID_, skillID_);
    // Closed without an animation. Otherwise it would be visible while this window fades out.
    Visitor::Window()->Close(UI_Win_LevelChoice::Instance(), false);
    CloseSelf();
}

// ---- Focus

Selectable* UI_Win_AgentSkillChoice::ChosenCard() const {
    for (const Ref<SceneObject>& item : Parts().listSkill->Items()) {
        if (item->Need<ComAgentSkillChoice>().SkillId() == skillID_) return item->Get<Button>();
    }
    return nullptr;
}

FocusPage UI_Win_AgentSkillChoice::Page() const {
    const KeshAgentSkillChoiceParam& parts = Parts();
    Selectable *card = ChosenCard(), *ready = parts.buttonReady.Get(), *close = parts.btnClose.Get();
    const std::vector<Selectable*> heroes = ButtonsOf(*parts.listAgent), cards = ButtonsOf(*parts.listSkill);
    Selectable* const hero = IndexOfHero(heroID_) < 0 ? nullptr : heroes[IndexOfHero(heroID_)];

    FocusPage page;
    page.entry = FirstUsable({card, ready});
    page.AddColumn(heroes, {.down = ready, .right = page.entry});
    page.AddRow(cards, {.up = close, .down = ready, .left = hero});
    page.AddRow(std::array<Selectable*, 3>{ready, parts.buttonDrinkShortcut.Get(), parts.buttonRandom.Get()}, {.up = card});
    page.Add(close, {.down = page.entry, .left = page.entry});
    return page;
}

void UI_Win_AgentSkillChoice::OnConfirm(Selectable& focus) {
    const bool isOnChoice = &focus == ChosenCard() && AgentManager::Instance()->IsSkillOwned(skillID_);
    if (!isOnChoice || !LeadTo(Parts().buttonReady.Get())) HubWindow::OnConfirm(focus);
}

bool UI_Win_AgentSkillChoice::TryHandleTab(int step) {
    const std::vector<Selectable*> heroes = ButtonsOf(*Parts().listAgent);
    Selectable* const focus = SelectFormsManager::CurrentSelect();
    const auto focusedHero = std::ranges::find(heroes, focus);
    const int target = (focusedHero == heroes.end() ? heroCursorIndex_ : static_cast<int>(focusedHero - heroes.begin())) + step;
    if (!IsOpen() || target < 0 || target >= std::ssize(heroes)) return false;

    // The focus stays in the same part of the page.
    const bool isOnButton = IsOnPage(focus) && !focus->Get<ComAgentSkillChoice>();
    OnClickAgent(target);
    if (heroID_ == defines_[target]->id) PlaySound("UITab");
    if (focusedHero != heroes.end()) {
        Focus(heroes[target]);
    } else if (!isOnButton) {
        Focus(ChosenCard());
    }
    return true;
}

}  // namespace tallivar
