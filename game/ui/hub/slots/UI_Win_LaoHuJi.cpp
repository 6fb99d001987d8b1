/*
 * Runs the slot machine window, from the request for a draw to the display of its gains. Draw
 * locks the window with isProcessGambling_ and sends the request, and OnDrawn stores the gains in
 * unshownGains_. A single result spins the machine first, while several go straight to
 * ShowRewards. When the reward window closes, EndDraw unlocks the window and plays the gains in
 * the top bar. Answers and callbacks carry the value of opening_ from their start, so those from
 * an earlier opening are ignored.
 */
#include "game/ui/hub/slots/UI_Win_LaoHuJi.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Calendar.h"
#include "engine/ui/Skin.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Rect.h"
#include "engine/ui/pointers/FirstLook.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/state/progress/goods/Price.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"
#include "game/ui/hub/purse/ComTopBar.h"
#include "game/ui/hub/rewards/UI_Win_GeneralRewardShow.h"
#include "game/ui/hub/slots/SlotMachineFigure.h"

namespace tallivar {
namespace {

std::vector<Stuff> GainsOf(const LaohujiRewardVO& row) { return ZipStuff(row.stuffTypeList, row.stuffIDList, row.stuffNumList); }

StuffList AsRewardList(const std::vector<Stuff>& gains) {
    StuffList list;
    for (const Stuff& gain : gains) {
        // Each gain is converted on its own, as lists of length one. However many entries this
        // yields, they keep the order of the gains.
        std::ranges::copy(GeneralRewardManager::ConvertToStuffDataListRecycle({&gain.type, 1}, {&gain.id, 1}, {&gain.num, 1}),
                          std::back_inserter(list));
    }
    return list;
}

// At least 1, because SetPaidCount clamps to the range from 1 to this number, and std::clamp needs
// a range that isn't reversed.
int MostPaidTurns() { return std::max(GamblingManager::GetMaxPaidGamblingCount(), 1); }

}  // namespace

void UI_LaoHuJiHistoryItem::Describe(Fields<UI_LaoHuJiHistoryItem>& f) {
    f("txtTime", &UI_LaoHuJiHistoryItem::txtTime);
    f("txtNum", &UI_LaoHuJiHistoryItem::txtNum);
    f("iconStuff", &UI_LaoHuJiHistoryItem::iconStuff);
}
REGISTER(UI_LaoHuJiHistoryItem);

void UI_LaoHuJiHistoryItem::Refresh(const GamblingHistoryRecord& record) const {
    // The record holds just the ID of the result, so the rewards are looked up in the table. If
    // the row is gone, the entry still shows its date, without amount and icon.
    const LaohujiRewardVO* row = LaohujiRewardCfg::Instance().GetData(record.resultID);
    const StuffList rewards = row ? AsRewardList(GainsOf(*row)) : StuffList();

    SetText(txtTime, DateTime::FromUnixSeconds(record.time, The<Calendar>().Zone()).ToText("yyyy-MM-dd"));
    // An entry has room for one reward, so the first stands for the whole result.
    SetText(txtNum, rewards.empty() ? "" : std::to_string(rewards.front()->Num()));
    iconStuff->SetSprite(SpriteManager::Instance()->GetSprite(rewards.empty() ? "" : rewards.front()->IconPath()));
    iconStuff->SetEnabled(static_cast<bool>(iconStuff->GetSprite()));
}

void KeshLaoHuJiParam::Describe(Fields<KeshLaoHuJiParam>& f) {
    f.Base<KeshWindowParam>();
    f("comTopBar", &KeshLaoHuJiParam::comTopBar);
    f("machine", &KeshLaoHuJiParam::machine);
    f("btnADGacha", &KeshLaoHuJiParam::btnADGacha);
    f("btnStuffGacha", &KeshLaoHuJiParam::btnStuffGacha);
    f("btnPaidGachaCountUp", &KeshLaoHuJiParam::btnPaidGachaCountUp);
    f("btnPaidGachaCountDown", &KeshLaoHuJiParam::btnPaidGachaCountDown);
    f("btnClose", &KeshLaoHuJiParam::btnClose);
    f("txtStuffGachaCost", &KeshLaoHuJiParam::txtStuffGachaCost);
    f("txtStuffGachaCount", &KeshLaoHuJiParam::txtStuffGachaCount);
    f("btnHistory", &KeshLaoHuJiParam::btnHistory);
    f("btnDes", &KeshLaoHuJiParam::btnDes);
    f("btnMask", &KeshLaoHuJiParam::btnMask);
    f("ctrlShowMask", &KeshLaoHuJiParam::ctrlShowMask);
    f("ctrlMaskType", &KeshLaoHuJiParam::ctrlMaskType);
    f("listHistory", &KeshLaoHuJiParam::listHistory);
    f("nothingHere", &KeshLaoHuJiParam::nothingHere);
}
REGISTER(KeshLaoHuJiParam);

// ---- Opening and closing

std::shared_ptr<UI_Win_LaoHuJi> UI_Win_LaoHuJi::Instance() { return Visitor::Logic()->Singleton<UI_Win_LaoHuJi>("UI_Win_LaoHuJi"); }
REGISTER_SCREEN(UI_Win_LaoHuJi);

void UI_Win_LaoHuJi::OnInitialize() {
    const KeshLaoHuJiParam& parts = Parts();
    Bind(parts.btnADGacha, [this] { Draw(true); });
    Bind(parts.btnStuffGacha, [this] { Draw(false); });
    Bind(parts.btnPaidGachaCountUp, [this] { StepPaidCount(1); });
    Bind(parts.btnPaidGachaCountDown, [this] { StepPaidCount(-1); });
    // Page 0 is the history and page 1 the description. TryHandleNavigation relies on these
    // numbers.
    Bind(parts.btnHistory, [this] { ShowPage(0); });
    Bind(parts.btnDes, [this] { ShowPage(1); });
    Bind(parts.btnMask, [this] { ClosePage(); });
    Bind(parts.btnClose, [this] { CloseSelf(); });
}

void UI_Win_LaoHuJi::OnShowing(const UIParam&) {
    lastMainSelectable_ = nullptr;
    // Index 0 hides the page with the history or the description, and index 1 shows it.
    Parts().ctrlShowMask->SetSelectedIndex(0);
    Parts().machine->Rest();
    Parts().comTopBar->delayGainEffectUntilGeneralRewardClosed = false;
    Parts().comTopBar->InitTopBar();
    SetPaidCount(1);
    RefreshHistory();
}

void UI_Win_LaoHuJi::OnResume() {
    // The count stays, but the cost, the looks of the buttons and the upper limit are worked out
    // again, as they may have changed while another window was in front.
    SetPaidCount(paidGachaCount_);
    HubWindow::OnResume();
}

void UI_Win_LaoHuJi::CloseSelf() {
    if (!IsOpen()) return;
    // Gains are left here if the player closes the window while the machine still spins. They must
    // be shown before the base class closes the window, because OnClosing discards them.
    if (!unshownGains_.empty()) ShowRewards();
    HubWindow::CloseSelf();
}

void UI_Win_LaoHuJi::OnClosing() {
    HubWindow::OnClosing();
    // Makes pending answers and callbacks stale. If a request was sent in opening 3, its answer no
    // longer matches opening 4, even when the window is open again by then.
    ++opening_;
    isProcessGambling_ = false;
    unshownGains_.clear();
    // Also ends the spin's routine, so its callback to this window isn't called after closing.
    Parts().machine->Rest();
    // A draw that is cut off by closing doesn't reach EndDraw, so the state that Draw set in the
    // top bar is reset here.
    Parts().comTopBar->ResetGainEffectRuntimeState();
}

// ---- Number of draws

void UI_Win_LaoHuJi::SetPaidCount(int count) {
    // Besides the count, this refreshes everything that depends on it, on the player's Coin or on
    // isProcessGambling_. Other methods therefore call it with an unchanged count after such a
    // change.
    const KeshLaoHuJiParam& parts = Parts();
    paidGachaCount_ = std::clamp(count, 1, MostPaidTurns());
    const int cost = GamblingManager::GetPaidGamblingTotalCost(paidGachaCount_);
    SetText(parts.txtStuffGachaCost, ToLocalizeStr("9000_257", cost));
    SetText(parts.txtStuffGachaCount, paidGachaCount_ == 1 ? ToLocalizeStr("9000_131") : ToLocalizeStr("9000_258", paidGachaCount_));

    parts.btnPaidGachaCountUp->SetInteractable(!isProcessGambling_);
    parts.btnPaidGachaCountDown->SetInteractable(!isProcessGambling_);
    const bool isAffordable = Price(StuffType::Token, static_cast<int>(TokenType::Coin), cost).IsCovered();
    // Only the look shows that the Coin don't suffice. The button stays usable, and Draw asks the
    // rules whether a draw is possible.
    parts.btnStuffGacha->SetLook(isAffordable ? "brass" : "dear");
    parts.txtStuffGachaCost->SetColour(Skin::Get().ColourNamed(isAffordable ? "night" : "warning"));
    parts.btnADGacha->SetLook(GamblingManager::Instance()->HasDailyFreeDrawAvailable() ? "brass" : "slate");
}

void UI_Win_LaoHuJi::StepPaidCount(int step) {
    // Checked before SetPaidCount, whose clamping would swallow the step without a word. With a
    // limit of 5, a step up from 5 gives 6 and shows the notice.
    if (paidGachaCount_ + step > MostPaidTurns()) return UI_Win_NoticeTips::Show(MessageType::LaoHuJiGachaCountReachedMax);
    if (paidGachaCount_ + step < 1) return UI_Win_NoticeTips::Show(MessageType::LaoHuJiGachaCountReachedMin);
    SetPaidCount(paidGachaCount_ + step);
}

// ---- Drawing

void UI_Win_LaoHuJi::Draw(bool isAd) {
    GamblingManager& rules = *GamblingManager::Instance();
    // The flag keeps a second press from sending another request before the first draw has ended.
    if (isProcessGambling_ || !rules.CanGambling(isAd)) return;

    // Set before SetPaidCount, which then disables the buttons for the count, and before the
    // request, so that an answer that comes at once can clear it again.
    isProcessGambling_ = true;
    SetPaidCount(paidGachaCount_);
    Parts().comTopBar->SetSuppressPositiveGainEffectEvents(true);

    // The lambda holds the window itself, so it still exists when the answer comes, and a copy of
    // opening_ to compare with.
    const auto drawn = [window = Instance(), opening = opening_](const GamblingManager::Rows& rows) { window->OnDrawn(opening, rows); };
    const auto failed = [drawn] { drawn({}); };
    if (isAd) {
        // The callback for a free draw gets no rows, so the result is fetched from the manager and
        // wrapped in a list. From there on both kinds of draw take the same path.
        rules.RequestGambling(
            true, [drawn] { drawn({GamblingManager::Instance()->CurrentRow()}); }, {}, failed);
    } else {
        rules.RequestGamblingMultiple(paidGachaCount_, drawn, failed);
    }
}

// `rows` is empty if the request has failed.
void UI_Win_LaoHuJi::OnDrawn(int opening, const GamblingManager::Rows& rows) {
    if (opening != opening_ || !IsOpen()) return;
    // After a failure there is nothing to show, but the window still has to be unlocked.
    if (rows.empty()) return EndDraw({});
    SetPaidCount(paidGachaCount_);

    // Stored before the spin starts, so that CloseSelf can show the gains if the spin is
    // interrupted.
    for (const LaohujiRewardVO* row : rows) std::ranges::copy(GainsOf(*row), std::back_inserter(unshownGains_));
    // The machine can display one result at a time, so several draws skip the spin.
    if (rows.size() > 1) return ShowRewards();
    Parts().machine->Spin(*rows.front(), [this] { ShowRewards(); });
}

void UI_Win_LaoHuJi::ShowRewards() {
    // Takes the gains out of the member, so that closing the window afterwards doesn't show them a
    // second time.
    const std::vector<Stuff> gains = std::exchange(unshownGains_, {});
    // The history waits until now, so that it doesn't give away the result during the spin.
    RefreshHistory();
    UI_Win_GeneralRewardShow::Show(AsRewardList(gains), [window = Instance(), opening = opening_, gains] {
        // If CloseSelf called this method, the window has closed in the meantime. Then opening_
        // has moved on, and there is no draw left to end.
        if (opening == window->opening_ && window->IsOpen()) window->EndDraw(gains);
    });
}

void UI_Win_LaoHuJi::EndDraw(std::vector<Stuff> gains) {
    constexpr float gainDelay = 0.2f;
    // Cleared before SetPaidCount, which enables the buttons for the count again.
    isProcessGambling_ = false;
    SetPaidCount(1);
    // The lever moves only if the machine has spun. After several draws at once, PlayReset just
    // rests it.
    if (!gains.empty()) Parts().machine->PlayReset();
    // Draw suppressed the effects for gains in the top bar, so they are played here, once the
    // reward window no longer covers it.
    Parts().comTopBar->PlayManualGainEffects(gains, gains.empty() ? 0 : gainDelay);
    EnsureFocus();
}

// ---- Description and history

bool UI_Win_LaoHuJi::IsPageShown() const { return Parts().ctrlShowMask->SelectedIndex() == 1; }

void UI_Win_LaoHuJi::ShowPage(int page) {
    // Must be read before the focus is cleared below, so that ClosePage can return to the button
    // that opened the page.
    lastMainSelectable_ = SelectFormsManager::CurrentSelect();
    Parts().ctrlShowMask->SetSelectedIndex(1);
    Parts().ctrlMaskType->SetSelectedIndex(page);
    FirstLook::Begin(Parts().btnMask->GetObject());
    // While a page is shown, Page offers nothing but the mask button. Clearing the old focus lets
    // EnsureFocus choose it.
    ClearOwnFocus();
    EnsureFocus();
}

void UI_Win_LaoHuJi::ClosePage() {
    // The page must be hidden first, because Page and so the test below depend on it. If the
    // remembered button can't take the focus, EnsureFocus picks the entry.
    Parts().ctrlShowMask->SetSelectedIndex(0);
    if (!IsOnPage(lastMainSelectable_.Get()) || !Focus(lastMainSelectable_.Get())) ClearOwnFocus();
    EnsureFocus();
}

// Not called while the machine spins, because the history already contains the result.
void UI_Win_LaoHuJi::RefreshHistory() const {
    const std::vector<GamblingHistoryRecord> records = GamblingManager::Instance()->GetHistoryDescending();
    Parts().listHistory->Rebuild(static_cast<int>(records.size()),
                                 [&](int index, SceneObject& item) { item.Need<UI_LaoHuJiHistoryItem>().Refresh(records[index]); });
    Parts().nothingHere->SetActive(records.empty());
    Parts().listHistory->ScrollToTop();
}

// ---- Focus

bool UI_Win_LaoHuJi::TryHandleCancelAction() {
    // The first cancel closes just the page, and the next one the window. Both count as handled.
    IsOpen() && IsPageShown() ? ClosePage() : CloseSelf();
    return true;
}

// In the history, up and down scroll by half a page.
bool UI_Win_LaoHuJi::TryHandleNavigation(Vec2 direction) {
    if (IsOpen() && IsPageShown() && Parts().ctrlMaskType->SelectedIndex() == 0) {
        UIListComponent& list = *Parts().listHistory;
        ScrollView& view = *list.ResolveScrollRect();
        Rect& content = list.listParent->Need<Rect>();
        // Up is positive, so it moves the content down and shows earlier entries. In a view 400
        // high, one step moves it by 200. The clamp below stops it at the ends.
        content.SetAnchoredPosition(content.AnchoredPosition() - Vec2(0, direction.y * view.GetRect().Height() / 2));
        UIListComponent::ClampScrollPosition(view);
    }
    // The mask button has no neighbours while the page is shown, so the same input doesn't also
    // move the focus.
    return HubWindow::TryHandleNavigation(direction);
}

FocusPage UI_Win_LaoHuJi::Page() const {
    const KeshLaoHuJiParam& parts = Parts();
    FocusPage page;
    if (IsPageShown()) {
        page.entry = parts.btnMask.Get();
        page.Add(page.entry, {});
        return page;
    }

    Selectable *free = parts.btnADGacha.Get(), *paid = parts.btnStuffGacha.Get(), *close = parts.btnClose.Get();
    Selectable *more = parts.btnPaidGachaCountUp.Get(), *fewer = parts.btnPaidGachaCountDown.Get();
    Selectable *history = parts.btnHistory.Get(), *description = parts.btnDes.Get();
    page.entry = free;  // also when today's free turn is gone, because the other button costs Coin
    page.Add(close, {.down = history, .left = history});
    page.Add(description, {.up = close, .down = free, .right = history});
    page.Add(history, {.up = close, .down = free, .left = description});
    page.Add(free, {.up = description, .down = paid});
    page.Add(fewer, {.up = free, .right = paid});
    // The buttons for the count lie to the left and right of the paid draw. From the free draw
    // they are reached through it, while up from any of the three leads back to the free draw.
    page.Add(paid, {.up = free, .left = fewer, .right = more});
    page.Add(more, {.up = free, .left = paid});
    return page;
}

}  // namespace tallivar
