/*
 * Lets the player inspect drinks and sets at the bar, order a drink or draw a random one. Clicks
 * and focus both go through Select, which sets selected_ and refreshes slots, details and the look
 * of the order button. An order or draw first passes OnceGlassIsFree, which asks before a poured
 * drink is replaced, and its answer arrives in OnPoured. From there an ordered drink is shown at
 * once, and a drawn one after the animation in PlayDraw. While the result is shown, its mask
 * covers the window and takes all input until it is clicked.
 */
#include "game/ui/hub/drinks/UI_Win_Drink.h"

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Wait.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/tween/Tween.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/places/LayoutGroups.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/collection/drinks/DrinkManager.h"
#include "game/presentation/CosmeticRandom.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/progress/TokenManager.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/focus/pages/SelectableProviders.h"
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"
#include "game/ui/hub/drinks/DrinkWidgets.h"
#include "game/ui/hub/purse/ComTopBar.h"

namespace tallivar {
namespace {

// One row and one column for the sets, plus five by five cells for the drinks.
constexpr int shelfGridSize = 6;
using ShelfGrid = std::array<std::array<Selectable*, shelfGridSize>, shelfGridSize>;

// The info button is in the corner, the sets along the upper and left edge, and the drinks in rows of five.
ShelfGrid MakeShelfGrid(const KeshDrinkParam& parts) {
    constexpr size_t side = shelfGridSize - 1;
    // Cells without a slot stay null, and NextOnShelves passes over them.
    ShelfGrid grid{};
    grid[0][0] = parts.btnDrinkInfo.Get();
    // The first five sets go along the top and the next five down the left edge: set 0 is at row
    // 0, column 1, and set 5 at row 1, column 0. Sets beyond the tenth get no cell.
    for (size_t i = 0; i < std::min(parts.collectionSlots.size(), 2 * side); ++i)
        (i < side ? grid[0][i + 1] : grid[i - side + 1][0]) = parts.collectionSlots[i]->button.Get();
    // Drink 7, for example, is at row 2, column 3, since 7 / 5 is 1 and 7 % 5 is 2.
    for (size_t i = 0; i < std::min(parts.drinkSlots.size(), side * side); ++i)
        grid[1 + i / side][1 + i % side] = parts.drinkSlots[i]->button.Get();
    return grid;
}

Selectable* NextOnShelves(const ShelfGrid& grid, int row, int column, int down, int right) {
    // The step comes before the first test, so the starting cell is never returned. Going up from
    // row 2, rows 1 and 0 are tried before row -1 ends the loop. One of down and right must not be
    // 0, or the loop would stay on one cell.
    for (row += down, column += right; std::min(row, column) >= 0 && std::max(row, column) < shelfGridSize; row += down, column += right) {
        if (IsSelectableUsable(grid[row][column])) return grid[row][column];
    }
    return nullptr;
}

// Slots without a row are hidden, and rows without a slot aren't shown. If nothing is selected, no
// slot equals the null reference, so all of them lose their mark.
template <class Row>
void FillSlots(const std::vector<Ref<ComDrinkSlot>>& slots, const std::vector<const Row*>& rows, const Ref<ComDrinkSlot>& selected) {
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->GetObject().SetActive(i < rows.size());
        if (i < rows.size()) slots[i]->Refresh(*rows[i]);
        slots[i]->ctrlSelectState->SetSelectedIndex(slots[i] == selected);
    }
}

}  // namespace

void KeshDrinkParam::Describe(Fields<KeshDrinkParam>& f) {
    f.Base<KeshWindowParam>();
    f("comTopBar", &KeshDrinkParam::comTopBar);
    f("drinkSlots", &KeshDrinkParam::drinkSlots);
    f("collectionSlots", &KeshDrinkParam::collectionSlots);
    f("comDrinkDes", &KeshDrinkParam::comDrinkDes);
    f("btnDrinkInfo", &KeshDrinkParam::btnDrinkInfo);
    f("btnRandomDrink", &KeshDrinkParam::btnRandomDrink);
    f("BtnOrderDrink", &KeshDrinkParam::BtnOrderDrink);
    f("BtnClose", &KeshDrinkParam::BtnClose);
    f("txtRandomNum", &KeshDrinkParam::txtRandomNum);
    f("ImageRandomPerform", &KeshDrinkParam::ImageRandomPerform);
    f("drinkChoiceMask", &KeshDrinkParam::drinkChoiceMask);
    f("resultSlot", &KeshDrinkParam::resultSlot);
    f("resultName", &KeshDrinkParam::resultName);
    f("txtPurchaseNotEnoughTip", &KeshDrinkParam::txtPurchaseNotEnoughTip);
    f("refusal", &KeshDrinkParam::refusal);
}
REGISTER(KeshDrinkParam);

// ---- Opening and closing

std::shared_ptr<UI_Win_Drink> UI_Win_Drink::Instance() { return Visitor::Logic()->Singleton<UI_Win_Drink>("UI_Win_Drink"); }
REGISTER_SCREEN(UI_Win_Drink);

void UI_Win_Drink::OnInitialize() {
    const KeshDrinkParam& parts = Parts();
    for (const auto* slots : {&parts.drinkSlots, &parts.collectionSlots}) {
        // The slot is captured by value, because the loop's reference is gone by the time of the
        // click.
        for (const Ref<ComDrinkSlot>& slot : *slots) Bind(slot->button, [this, slot] { Select(slot.Get()); });
    }
    Bind(parts.btnDrinkInfo, [this] { Select(nullptr); });
    Bind(parts.btnRandomDrink, [this] { RequestRandomDrink(); });
    Bind(parts.BtnOrderDrink, [this] { RequestOrderDrink(); });
    Bind(parts.BtnClose, [this] { CloseSelf(); });
    parts.drinkChoiceMask->clicked.Add(this, [this] {
        // ShowResult has taken the focus away, so it has to be given back once the mask is gone.
        Parts().drinkChoiceMask->GetObject().SetActive(false);
        EnsureFocus();
    });
    // Read once, before a tip has moved. If it were read in ShowFloatingTip, a tip that is still
    // rising would start the next one higher up.
    tipPlace_ = parts.refusal->GetRect().AnchoredPosition();
}

void UI_Win_Drink::OnShowing(const UIParam&) {
    // The window may have been closed with a result or a fading tip on it. The selection isn't
    // reset here, so the last one appears again.
    Parts().drinkChoiceMask->GetObject().SetActive(false);
    Parts().refusal->SetAlpha(0);
    Parts().comTopBar->InitTopBar({{StuffType::Token, static_cast<int>(TokenType::Coin)}});
    Refresh();
}

void UI_Win_Drink::OnResume() {
    // What is skipped during a draw is made up for by ShowResult, which refreshes at the end.
    if (!IsBusy()) Refresh();
    HubWindow::OnResume();
}

void UI_Win_Drink::OnClosing() {
    HubWindow::OnClosing();
    // A stopped routine doesn't reach its own last lines, so the highlight is hidden here. An
    // answer that is still awaited isn't cancelled; OnPoured copes with a closed window.
    draw_.Stop();
    Parts().ImageRandomPerform->SetActive(false);
}

// ---- Selection

void UI_Win_Drink::Refresh() {
    const KeshDrinkParam& parts = Parts();
    FillSlots(parts.drinkSlots, DrinkCfg::Instance().ConfigList(), selected_);
    FillSlots(parts.collectionSlots, DrinkCollectionCfg::Instance().ConfigList(), selected_);
    SetText(parts.txtRandomNum, "{0}", DrinkManager::Instance()->RandomDrinkChances());

    if (const DrinkVO* drink = SelectedDrink()) {
        parts.comDrinkDes->RefreshByComDrink(*drink);
        // This only changes the look. The button can still be pressed, and RequestOrderDrink
        // checks the price again to explain the refusal.
        parts.BtnOrderDrink->SetLook(DrinkManager::Instance()->CanUnlock(drink->id) ? "price" : "dear");
    } else if (selected_) {
        parts.comDrinkDes->RefreshByComCollection(*DrinkCollectionCfg::Instance().GetData(selected_->BindingID()));
    } else {
        parts.comDrinkDes->RefreshEmpty();
    }
}

// Ignored during a draw, because a refresh would reveal the result.
void UI_Win_Drink::Select(ComDrinkSlot* slot) {
    if (!draw_.Done()) return;
    selected_ = slot;
    Refresh();
}

const DrinkVO* UI_Win_Drink::SelectedDrink() const {
    // The count is 0 for a set and also if nothing is selected, so selected_ is never dereferenced
    // while it is null.
    return std::ranges::count(Parts().drinkSlots, selected_) > 0 ? DrinkCfg::Instance().GetData(selected_->BindingID()) : nullptr;
}

ComDrinkSlot* UI_Win_Drink::SlotOfDrink(int drinkId) const {
    // The slots know their ids only after FillSlots has run, so Refresh has to come first.
    const auto found =
        std::ranges::find_if(Parts().drinkSlots, [&](const Ref<ComDrinkSlot>& slot) { return slot->BindingID() == drinkId; });
    return found == Parts().drinkSlots.end() ? nullptr : found->Get();
}

// ---- Ordering and drawing drinks

void UI_Win_Drink::RequestOrderDrink() {
    const DrinkVO* drink = SelectedDrink();
    if (!drink || IsBusy()) return;

    // The price is checked before the question about the poured drink, so nobody is asked to give
    // up a drink for one that is too dear.
    const bool isAffordable = DrinkManager::Instance()->CanUnlock(drink->id);
    PlaySound(isAffordable ? "DrinkClick01" : "DrinkClick02");
    if (!isAffordable) {
        Log::Info("Drink purchase failed because the cost is not enough.");
        return ShowFloatingTip("124_14");
    }
    // The id is captured rather than the selection, which can change while the question is open.
    // The shared pointer keeps the window alive until the answer.
    OnceGlassIsFree([window = Instance(), id = drink->id] {
        DrinkManager::Instance()->RequestUnlockDrink(
            id, [window](int poured, bool) { window->OnPoured(poured, false); }, [window] { window->awaitsAnswer_ = false; });
    });
}

void UI_Win_Drink::RequestRandomDrink() {
    const bool hasChance = DrinkManager::Instance()->RandomDrinkChances() > 0;
    // The sound comes before the test for a busy window, so even a press that is then ignored is
    // heard.
    PlaySound(hasChance ? "DrinkClick01" : "DrinkClick02");
    if (IsBusy()) return;
    if (!hasChance) {
        Log::Info("No random drink times left.");
        return ShowFloatingTip("124_15");
    }
    OnceGlassIsFree([window = Instance()] {
        DrinkManager::Instance()->RequestRandomDrink([window](int poured, bool) { window->OnPoured(poured, true); },
                                                     [window] { window->awaitsAnswer_ = false; });
    });
}

void UI_Win_Drink::OnceGlassIsFree(std::function<void()> request) {
    const auto send = [window = Instance(), request = std::move(request)] {
        // Set before the request, since an answer that came during the call would clear the flag
        // first, and the window would then wait forever. It isn't set when the question opens, so
        // declining leaves nothing to undo.
        window->awaitsAnswer_ = true;
        request();
    };
    // An id of 0 means that no drink is poured, and the request goes out without a question.
    if (!DrinkManager::Instance()->CurrentDrinkId()) return send();

    NoticeTipsUIParam question;
    question.key1 = "124_16";
    question.needCancel = true;
    question.confirmAction = send;
    UI_Win_NoticeTips::Show(std::move(question));
}

void UI_Win_Drink::OnPoured(int drinkId, bool wasDrawn) {
    // Cleared even if the window has been closed meanwhile, or it would still be waiting when it
    // is opened again.
    awaitsAnswer_ = false;
    if (!IsOpen()) return;

    ComDrinkSlot* slot = SlotOfDrink(drinkId);
    // A drink without a slot can't be shown as a result, so only the numbers and marks are
    // updated.
    if (!slot) return Refresh();
    if (!wasDrawn) return ShowResult(*slot);
    draw_ = Parts().Start(PlayDraw(slot));
}

// The highlight moves over all drinks one to three times within two seconds, and then on to the result.
Routine UI_Win_Drink::PlayDraw(Ref<ComDrinkSlot> result) {
    std::vector<Ref<ComDrinkSlot>> slots = Parts().drinkSlots;
    // Works on a copy of the list, so the window's own slots stay complete. Hidden slots are left
    // out, as the highlight would stop at empty places. The result has to be among the visible
    // ones.
    std::erase_if(slots, [](const Ref<ComDrinkSlot>& slot) { return !slot->GetObject().IsActiveSelf(); });
    const size_t passingSteps = The<CosmeticRandom>().Range(1, 4) * slots.size();
    // With 20 drinks, two rounds and the result at index 4, there are 40 passing steps and 45 in
    // all. The last one is step 44, and 44 % 20 is 4. Each takes 2 / 40 = 0.05 seconds, so the
    // final five add a quarter of a second.
    const size_t steps = passingSteps + (std::ranges::find(slots, result) - slots.begin()) + 1;

    const Ref<SceneObject> highlight = Parts().ImageRandomPerform;
    highlight->SetActive(true);
    for (size_t step = 0; step < steps; ++step) {
        highlight->SetPosition(slots[step % slots.size()]->GetObject().Position());
        PlaySound("UIFocus");
        co_await RealSeconds(2.f / passingSteps);
    }
    highlight->SetActive(false);
    ShowResult(*result);
}

void UI_Win_Drink::ShowResult(ComDrinkSlot& slot) {
    // Set directly, because Select does nothing until the draw is done, and PlayDraw is still
    // running when it calls this. The slot must belong to drinkSlots, or SelectedDrink would
    // return null below.
    selected_ = slot;
    Refresh();

    const KeshDrinkParam& parts = Parts();
    parts.drinkChoiceMask->GetObject().SetActive(true);
    parts.resultSlot->Refresh(*SelectedDrink());
    SetText(parts.resultName, ToLocalizeStr(SelectedDrink()->name));
    ClearOwnFocus();
}

bool UI_Win_Drink::IsResultShown() const { return Parts().drinkChoiceMask->GetObject().IsActiveSelf(); }

void UI_Win_Drink::ShowFloatingTip(std::string_view textId) const {
    constexpr float rise = 150, seconds = 0.7f;
    const Ref<Group> tip = Parts().refusal;
    // Otherwise the fade of an earlier tip would go on and hide the new one too soon.
    KillTweens(*tip);
    SetText(Parts().txtPurchaseNotEnoughTip, ToLocalizeStr(textId));
    tip->SetAlpha(1);
    tip->GetRect().SetAnchoredPosition(tipPlace_);
    // The move acts on the rect but has the group as its target, so that KillTweens finds it
    // there. It takes 0.7 seconds, and only then does the fade begin, so a tip is gone after 1.4
    // seconds.
    Move(tip->GetRect(), tipPlace_ + Vec2(0, rise), seconds).Ease(Ease::CubicOut).Target(*tip).Unscaled();
    Fade(*tip, 0, seconds).Delay(seconds).Unscaled();
}

// ---- Focus

FocusPage UI_Win_Drink::Page() const {
    if (IsResultShown()) return {};  // it covers everything else

    const KeshDrinkParam& parts = Parts();
    Selectable *random = parts.btnRandomDrink.Get(), *order = parts.BtnOrderDrink.Get();
    const ShelfGrid grid = MakeShelfGrid(parts);

    FocusPage page;
    page.entry = selected_ ? selected_->button.Get() : parts.btnDrinkInfo.Get();
    for (int row = 0; row < shelfGridSize; ++row) {
        for (int column = 0; column < shelfGridSize; ++column) {
            const auto next = [&](int down, int right) { return NextOnShelves(grid, row, column, down, right); };
            // The shelves have gaps. If there is no drink above or below, the move leads to the second column.
            const auto vertical = [&](int down) { return FirstUsable({next(down, 0), NextOnShelves(grid, row, 1, down, 0)}); };
            // The neighbours are given in the order up, down, left, right. To the right of the
            // last usable cell in a row comes the button for random drinks.
            page.Add(grid[row][column], {vertical(-1), vertical(1), next(0, -1), FirstUsable({next(0, 1), random})});
        }
    }
    // Up and left both lead back to the selected slot, or to the info button if there is none.
    page.AddRow(std::array{random, order}, {.up = page.entry, .left = page.entry});
    return page;
}

void UI_Win_Drink::OnFocused(Selectable& element) {
    ComDrinkSlot* slot = element.Get<ComDrinkSlot>();
    // Moving the focus is enough to select. The two buttons for ordering and drawing match neither
    // case, so the selection survives the way to them, and the order gets the right drink.
    if (slot || &element == Parts().btnDrinkInfo.Get()) Select(slot);
}

// On the shelves, confirm moves the focus to the buttons. It doesn't lead to the free drink while another one is poured, because the next
// presses would replace that one.
void UI_Win_Drink::OnConfirm(Selectable& focus) {
    Selectable *random = Parts().btnRandomDrink.Get(), *order = Parts().BtnOrderDrink.Get();
    if (&focus == random || &focus == order) return HubWindow::OnConfirm(focus);
    // The order button comes first, and the random one is offered only while no drink is poured.
    Selectable* const next = FirstUsable({order, DrinkManager::Instance()->CurrentDrinkId() ? nullptr : random});
    if (!LeadTo(next, next == order)) HubWindow::OnConfirm(focus);
}

bool UI_Win_Drink::TryHandleConfirm() {
    // With a result on screen, confirm clicks the mask, whose handler hides it and restores the
    // focus.
    if (!IsOpen() || !IsResultShown()) return HubWindow::TryHandleConfirm();
    SelectInputManager::BaseAction1(*Parts().drinkChoiceMask);
    return true;
}

bool UI_Win_Drink::TryHandleNavigation(Vec2 direction) {
    // Navigation counts as handled while a result is shown, so the focus can't move underneath the
    // mask.
    return (IsOpen() && IsResultShown()) || HubWindow::TryHandleNavigation(direction);
}

}  // namespace tallivar
