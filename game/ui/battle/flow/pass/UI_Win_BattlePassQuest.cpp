/*
 * Deals the quest cards of the current run and lets the player select, exchange and accept one by
 * pointer, keys or gamepad. The quests and the number of exchanges left belong to the run's
 * VSBattlePassController, while the window keeps just the selected index. RefreshCards rebuilds
 * the cards from both after a selection or a refresh command and binds their buttons again.
 * Confirming hands the selected quest to the controller and closes the window.
 */
#include "game/ui/battle/flow/pass/UI_Win_BattlePassQuest.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/InputActionId.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/input/bindings/InputCenter.h"
#include "game/meta/achievements/pass/BattlePassQuestDataManager.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattlePassController.h"
#include "game/ui/battle/cards/CardMotion.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"

namespace tallivar {
namespace {

constexpr float questDealInterval = 0.08f;

// The quests of the current run, or null outside a run.
VSBattlePassController* QuestsOfRun() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return run ? run->BattlePassController.get() : nullptr;
}

}  // namespace

void OpenQuestChoiceWindow() { OpenDealt(UI_Win_BattlePassQuest::Instance()); }

// ---- Cards

void ComBattlePassQuestChoice::Describe(Fields<ComBattlePassQuestChoice>& f) {
    f.Base<UIButton>();
    f("txtBattlePassName", &ComBattlePassQuestChoice::txtBattlePassName);
    f("txtTitle", &ComBattlePassQuestChoice::txtTitle);
    f("txtComplete", &ComBattlePassQuestChoice::txtComplete);
    f("txtRefreshTimes", &ComBattlePassQuestChoice::txtRefreshTimes);
    f("reward", &ComBattlePassQuestChoice::reward);
    f("btnRefresh", &ComBattlePassQuestChoice::btnRefresh);
    f("ctrlSelect", &ComBattlePassQuestChoice::ctrlSelect);
    f("ctrlCanRefresh", &ComBattlePassQuestChoice::ctrlCanRefresh);
    f("ctrlType", &ComBattlePassQuestChoice::ctrlType);
}
REGISTER(ComBattlePassQuestChoice);

// The quest must have a RuntimeDefinition, and its BattlePassID a row in BattlePassCfg. The number
// of exchanges is shared, so each card shows the same one.
void ComBattlePassQuestChoice::RefreshQuest(const BattlePassQuestData& quest, int refreshesLeft) const {
    const BattlePassQuestRuntimeDefinition& definition = *quest.RuntimeDefinition;
    SetText(txtBattlePassName, ToLocalizeStr(BattlePassCfg::Instance().GetData(quest.BattlePassID)->name));
    SetText(txtTitle, ToLocalizeStr(definition.Title()));
    SetRichText(txtComplete, ToLocalizeStr(definition.CompleteDesc()));
    reward->Show(quest.GetRewardFromCfg());
    SetText(txtRefreshTimes, ToLocalizeStr("125_16", refreshesLeft));
    // The comparison serves as the page number: with 0 exchanges left it gives page 1, with 1 or
    // more page 0.
    ctrlCanRefresh->SetSelectedIndex(refreshesLeft < 1);
    btnRefresh->SetLook(refreshesLeft < 1 ? "dear" : "slate");

    const std::string page = std::to_string(quest.BattlePassID), hardPage = page + "_ex";
    // For pass id 3 the pages are "3" and "3_ex". A hard quest falls back to the plain page if the
    // controller has no "_ex" page.
    ctrlType->SetSelectedPage(definition.IsHighDifficultyFromCfg() && ctrlType->TryGetIndex(hardPage) ? hardPage : page);
}

// ---- Window

void KeshBattlePassQuestParam::Describe(Fields<KeshBattlePassQuestParam>& f) {
    f.Base<KeshWindowParam>();
    f("listQuest", &KeshBattlePassQuestParam::listQuest);
    f("btnConfirm", &KeshBattlePassQuestParam::btnConfirm);
    f("tipMustSelectQuest", &KeshBattlePassQuestParam::tipMustSelectQuest);
    f("tipNoTicket", &KeshBattlePassQuestParam::tipNoTicket);
}
REGISTER(KeshBattlePassQuestParam);

std::shared_ptr<UI_Win_BattlePassQuest> UI_Win_BattlePassQuest::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_BattlePassQuest>("UI_Win_BattlePassQuest");
}
REGISTER_SCREEN(UI_Win_BattlePassQuest);

void UI_Win_BattlePassQuest::OnInitialize() {
    Bind(Parts().btnConfirm, [this] { TryConfirmSelection(); });
}

void UI_Win_BattlePassQuest::OnShowing(const UIParam&) {
    // The window is a singleton, so the selection of the last opening must be cleared before the
    // cards are drawn.
    selectedIndex_ = -1;
    RefreshCards();
    float delay = 0;
    // The delay grows before it is used, so the cards start after 0.08, 0.16 and 0.24 seconds, and
    // so on.
    for (const Ref<SceneObject>& card : Parts().listQuest->Items()) card->Need<CardMotion>().Deal(delay += questDealInterval);
    UpdateRunner::instance()->AddUpdateable(this);
}

void UI_Win_BattlePassQuest::OnClosing() {
    HubWindow::OnClosing();
    // Undoes the registration from OnShowing, unless the runner no longer exists.
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
}

void UI_Win_BattlePassQuest::OnCmd(const UIEvent& command) {
    // ExchangeQuest doesn't redraw the cards itself, so the new quest and the lower count reach
    // them through this command.
    if (command.cmd == UICMD::OnVSBattlePassQuestRefresh) RefreshCards();
}

void UI_Win_BattlePassQuest::RefreshCards() {
    const VSBattlePassController* quests = QuestsOfRun();
    // Outside a run the list gets 0 cards, so the callback, which uses the pointer without a test,
    // isn't called.
    Parts().listQuest->Rebuild(quests ? static_cast<int>(quests->availableQuests.size()) : 0, [&](int index, SceneObject& item) {
        auto& card = item.Need<ComBattlePassQuestChoice>();
        card.RefreshQuest(quests->availableQuests[index], quests->canRefreshTimes);
        card.ctrlSelect->SetSelectedIndex(index == selectedIndex_);
        // The handlers keep the index and not the quest, because an exchange can put another quest
        // in the same place. They look it up again when pressed.
        Bind(&EnsurePrimaryButton(card), [this, index] { SelectQuest(index); });
        Bind(card.btnRefresh, [this, index] { ExchangeQuest(index); });
    });
}

void UI_Win_BattlePassQuest::ExchangeQuest(int index) {
    VSBattlePassController* quests = QuestsOfRun();
    if (!quests) return;
    if (quests->canRefreshTimes < 1) return UI_Win_MessageTip::Refuse(ToLocalizeStr(Parts().tipNoTicket));
    // The id is read before the request, as afterwards this place may hold another quest.
    const int id = quests->availableQuests[index].id;
    quests->RequestRefreshQuest(id);
    // Deals the card again only if the quest really changed. The selection goes by index, so a
    // selected card stays selected with its new quest.
    if (quests->availableQuests[index].id != id) Parts().listQuest->GetItemGO(index)->Need<CardMotion>().Deal(0);
}

void UI_Win_BattlePassQuest::SelectQuest(int index) {
    selectedIndex_ = index;
    RefreshCards();
}

bool UI_Win_BattlePassQuest::TryConfirmSelection() {
    VSBattlePassController* quests = QuestsOfRun();
    // With three quests, indexes 0 to 2 pass, while -1, which means no selection, and 3 are
    // refused. The window then stays open.
    if (!quests || selectedIndex_ < 0 || selectedIndex_ >= std::ssize(quests->availableQuests)) {
        UI_Win_MessageTip::Refuse(ToLocalizeStr(Parts().tipMustSelectQuest));
        return false;
    }
    quests->SetCurrentBattlePassQuest(quests->availableQuests[selectedIndex_]);
    CloseSelf();
    return true;
}

// ---- Keys and gamepad

Selectable* UI_Win_BattlePassQuest::CardButton(int index) const {
    const SceneObject* card = Parts().listQuest->GetItemGO(index);
    return card ? card->Get<Selectable>() : nullptr;
}

FocusPage UI_Win_BattlePassQuest::Page() const {
    std::vector<Selectable*> cards;
    // CardButton gives null past the last card, which ends the loop.
    for (int index = 0; CardButton(index); ++index) cards.push_back(CardButton(index));
    Selectable* confirm = Parts().btnConfirm.Get();

    FocusPage page;
    // In order of preference: the selected card, the first card, then the confirm button, so that
    // an empty list still has an entry.
    page.entry = FirstUsable({CardButton(selectedIndex_), CardButton(0), confirm});
    page.AddRow(cards, {.down = confirm});
    page.Add(confirm, {.up = page.entry});
    return page;
}

// If the card is already selected, moves the focus to the confirm button. So three presses are enough to accept a quest.
void UI_Win_BattlePassQuest::OnConfirm(Selectable& focus) {
    // The first press selects the card through the base class, the second gets past this line and
    // moves the focus, and the third accepts.
    if (&focus != CardButton(selectedIndex_)) return HubWindow::OnConfirm(focus);
    LeadTo(Parts().btnConfirm.Get(), true);
}

void UI_Win_BattlePassQuest::HandleUpdate(float) {
    // IsInCharge is tested first, so a window that isn't in charge doesn't take the key press.
    if (!IsInCharge() || !InputCenter::TakeActionDown(0, InputActionId::RefreshCommodity)) return;
    // The mouse can select a card without focusing it.
    const Selectable* focus = SelectFormsManager::CurrentSelect();
    // If the focus is on the confirm button, it stays there, and the key does nothing because that
    // button isn't a card.
    if (!IsOnPage(focus)) focus = CardButton(selectedIndex_);
    const auto* card = focus ? focus->Get<ComBattlePassQuestChoice>() : nullptr;
    // Goes through the button instead of calling ExchangeQuest, so the key respects whether the
    // button is usable.
    if (card && card->btnRefresh->IsUsable()) SelectInputManager::BaseAction1(*card->btnRefresh);
}

}  // namespace tallivar
