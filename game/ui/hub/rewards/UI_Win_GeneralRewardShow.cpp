/*
 * Collects rewards that may arrive in several calls and deals them out as one centred grid of
 * slots. Show and AppendRewards fill showDatas_, which OnShowing and later additions turn into
 * slots through Rebuild; a click on a slot opens the card of its reward. A callback for closing
 * waits in onClose_, moves to onClosed_ when the closing motion starts and runs when it ends.
 * Keeping the two lists apart lets a new Show during that motion register callbacks for the next
 * closing. For the focus, Page links the slots line by line and leads down to the close button.
 */
#include "game/ui/hub/rewards/UI_Win_GeneralRewardShow.h"

#include <map>

#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Rect.h"
#include "engine/ui/pointers/FirstLook.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/common/Lists.h"
#include "game/common/text/I18n.h"
#include "game/state/Needs.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/pages/SelectableProviders.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "game/ui/hub/rewards/UI_Win_GeneralRewardDetialShow.h"

namespace tallivar {
namespace {

constexpr int slotsALine = 6;
constexpr float slotPitch = 168;

void RunAndForget(std::vector<std::function<void()>>& callbacks) {
    // The list is emptied before the first call. So a callback may open the window again and
    // register new callbacks without disturbing this loop, and none runs twice.
    for (const auto& callback : std::exchange(callbacks, {})) Guarded("A reward window's callback", callback);
}

// Each line is centred, and so are all lines together.
Vec2 PlaceOfSlot(int index, int count) {
    // With 8 rewards there are (8 + 5) / 6 = 2 lines, and the second has 2 slots. Slot 7 is at 168
    // * (1 - 0.5) = 84 and 168 * (0.5 - 1) = -84, so right of the centre and below it.
    const int line = index / slotsALine, lines = (count + slotsALine - 1) / slotsALine;
    const int inLine = std::min(slotsALine, count - line * slotsALine);
    return slotPitch * Vec2(index % slotsALine - (inLine - 1) / 2.f, (lines - 1) / 2.f - line);
}

bool IsToken(const std::shared_ptr<IStuffData>& reward) { return reward->StuffType() == StuffType::Token; }

// Lists the total amount of each token.
std::string HeadlineOf(const StuffList& rewards) {
    // The map orders the sums by token ID, not by the order of the rewards. Amounts of 30 and 20
    // of the same token become one text for 50.
    std::map<int, std::int64_t> sums;
    for (const auto& reward : rewards) {
        if (IsToken(reward)) sums[reward->ID()] += reward->Num();
    }
    std::vector<std::string> texts;
    for (const auto& [token, sum] : sums) {
        if (std::string text = AmountOfStuff(StuffType::Token, token, sum); !text.empty()) texts.push_back(std::move(text));
    }
    // The sums appear only if there are at least two rewards and all are tokens. A single token or
    // a mixed list gets the plain headline.
    const bool areManyTokens = rewards.size() > 1 && std::ranges::all_of(rewards, IsToken);
    return areManyTokens ? ToLocalizeStr("124_42", ToStringJoin(texts, " + ")) : ToLocalizeStr("124_40");
}

// `line` must not be empty, because the result of the search is dereferenced. On a tie the first
// slot wins: from a single slot at 0, with slots at -84 and 84 above it, the focus goes to the one
// at -84.
Selectable* NearestInLine(const std::vector<Selectable*>& line, const Selectable& from) {
    return *std::ranges::min_element(line, {}, [&](const Selectable* slot) {
        return std::abs(slot->GetRect().AnchoredPosition().x - from.GetRect().AnchoredPosition().x);
    });
}

}  // namespace

bool IsRewardWindowOpen() { return Visitor::Window() && Visitor::Window()->IsOpened<UI_Win_GeneralRewardShow>(); }

// Rewards may be given before the interface exists. Then only the callback is called.
void OpenRewardWindow(StuffList rewards, std::function<void()> onClose) {
    if (Visitor::Window()) return UI_Win_GeneralRewardShow::Show(std::move(rewards), std::move(onClose));
    if (onClose) onClose();
}

void AppendToRewardWindow(StuffList rewards) { UI_Win_GeneralRewardShow::Instance()->AppendRewards(rewards); }

// ---- Slots

void ComGeneralRewardSlot::Describe(Fields<ComGeneralRewardSlot>& f) {
    f("icon", &ComGeneralRewardSlot::icon);
    f("txtNum", &ComGeneralRewardSlot::txtNum);
    f("button", &ComGeneralRewardSlot::button);
}
REGISTER(ComGeneralRewardSlot);

void ComGeneralRewardSlot::OnCreated() {
    UIRewardFocusUtility::EnsureSelectableSetup(button.Get());
    // The handler reads stuff_ at the time of the click, so it stays right when Refresh gives the
    // slot another reward.
    button->clicked.Add(this, [this] { UI_Win_GeneralRewardDetialShow::Show(stuff_.get()); });
}

bool ComGeneralRewardSlot::HasDetail() const { return stuff_ && UI_Win_GeneralRewardDetialShow::SupportsStuffType(stuff_->StuffType()); }

// Sets every part anew, also for null, so that nothing of an earlier reward remains in a slot that
// is used again.
void ComGeneralRewardSlot::Refresh(std::shared_ptr<IStuffData> stuff) {
    stuff_ = std::move(stuff);
    icon->SetSprite(SpriteManager::Instance()->GetSprite(stuff_ ? stuff_->IconPath() : ""));
    icon->SetEnabled(static_cast<bool>(icon->GetSprite()));
    SetText(txtNum, stuff_ && stuff_->Num() > 1 ? std::to_string(stuff_->Num()) : "");
    button->SetInteractable(HasDetail());
}

// ---- Window

void KeshGeneralRewardShowParam::Describe(Fields<KeshGeneralRewardShowParam>& f) {
    f.Base<KeshWindowParam>();
    f("listShow", &KeshGeneralRewardShowParam::listShow);
    f("blackBackGround", &KeshGeneralRewardShowParam::blackBackGround);
    f("btnClose", &KeshGeneralRewardShowParam::btnClose);
    f("txtHeadline", &KeshGeneralRewardShowParam::txtHeadline);
}
REGISTER(KeshGeneralRewardShowParam);

std::shared_ptr<UI_Win_GeneralRewardShow> UI_Win_GeneralRewardShow::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_GeneralRewardShow>("UI_Win_GeneralRewardShow");
}
REGISTER_SCREEN(UI_Win_GeneralRewardShow);

void UI_Win_GeneralRewardShow::Show(StuffList rewards, Callback onClose, Callback onShowed) {
    const std::shared_ptr<UI_Win_GeneralRewardShow> window = Instance();
    if (onClose) window->onClose_.push_back(std::move(onClose));
    if (onShowed) window->onShowed_.push_back(std::move(onShowed));

    // Rewards for an open window go to the end, so slots that were already dealt keep their index
    // and aren't dealt again.
    if (IsRewardWindowOpen()) {
        window->AppendRewards(rewards);
        Visitor::Window()->Raise(window.get());
        // A window that is already shown won't reach OnShowed again for this call, so the
        // callbacks run here. Otherwise they wait for OnShowed.
        if (window->IsShowed()) RunAndForget(window->onShowed_);
    } else {
        // Inserted at the front, because showDatas_ may hold rewards that were appended while the
        // window was closed. These follow the new ones.
        window->showDatas_.insert(window->showDatas_.begin(), rewards.begin(), rewards.end());
        OpenDealt(window);
    }
}

void UI_Win_GeneralRewardShow::AppendRewards(const StuffList& rewards) {
    showDatas_.insert(showDatas_.end(), rewards.begin(), rewards.end());
    // Until the window is open, the rewards just wait in showDatas_, and OnShowing builds their
    // slots.
    if (!IsOpen()) return;
    Rebuild();
    FirstLook::Begin(*Asset());
}

void UI_Win_GeneralRewardShow::OnInitialize() {
    Parts().blackBackGround->clicked.Add(this, [this] { CloseSelf(); });
    Bind(Parts().btnClose, [this] { CloseSelf(); });
}

void UI_Win_GeneralRewardShow::OnShowing(const UIParam&) {
    lastSlot_ = nullptr;
    // Without slots from the last opening, Rebuild counts none as dealt and lets all of them
    // appear in turn.
    Parts().listShow->Clear();
    Rebuild();
    Parts().listShow->ScrollToTop();
    // If the window is shown again before its closing motion has ended, the callbacks of that
    // closing are still waiting. They run now, since the next OnClosing would overwrite them.
    RunAndForget(onClosed_);
}

void UI_Win_GeneralRewardShow::OnShowed() {
    HubWindow::OnShowed();
    RunAndForget(onShowed_);
}

void UI_Win_GeneralRewardShow::OnClosing() {
    HubWindow::OnClosing();
    // Cleared at the start of the closing motion rather than at its end, so that rewards which
    // arrive during the motion are kept for the next opening.
    showDatas_.clear();
    onShowed_.clear();
    onClosed_ = std::exchange(onClose_, {});
}

void UI_Win_GeneralRewardShow::OnClosed() { RunAndForget(onClosed_); }

void UI_Win_GeneralRewardShow::OnDestroy() {
    // Callers may be waiting for the window to close, so destroying it counts as closing. The
    // callbacks of a running closing motion come first, as they are older.
    RunAndForget(onClosed_);
    RunAndForget(onClose_);
}

// New slots appear one after the other.
void UI_Win_GeneralRewardShow::Rebuild() {
    UIListComponent& list = *Parts().listShow;
    // `dealt` is the number of slots from before this rebuild. Slots from this index on are new.
    const int count = static_cast<int>(showDatas_.size()), dealt = static_cast<int>(list.Items().size());
    const int lines = (count + slotsALine - 1) / slotsALine;
    // The list is at least as high as its parent, so a few lines stay centred in the view. More
    // lines make it grow: 13 rewards need 3 lines, or 504.
    list.GetRect().SetSizeDelta({0, std::max(lines * slotPitch, list.GetRect().ParentRect()->Height())});

    SetText(Parts().txtHeadline, HeadlineOf(showDatas_));
    list.Rebuild(count, [&](int index, SceneObject& slot) {
        slot.Need<ComGeneralRewardSlot>().Refresh(showDatas_[index]);
        // Old slots are placed again too, because a higher count shifts the centre of their line
        // and of the whole grid.
        slot.Need<Rect>().SetAnchoredPosition(PlaceOfSlot(index, count));
        if (index < dealt) return;
        slot.SetLocalScale(Vec3(0));
        // With 4 slots dealt, the slot with index 6 starts after 0.05 * 2 = 0.1 seconds. The delay
        // stops growing at 18 slots, or 0.9 seconds, so that a long list doesn't keep the player
        // waiting.
        Scale(slot, Vec3(1), 0.18f).Delay(0.05f * std::min(index - dealt, 3 * slotsALine)).Ease(Ease::BackOut).Unscaled();
    });
}

// ---- Focus

FocusPage UI_Win_GeneralRewardShow::Page() const {
    std::vector<std::vector<Selectable*>> lines;
    for (int index = 0; index < std::ssize(Parts().listShow->Items()); ++index) {
        if (index % slotsALine == 0) lines.emplace_back();
        AppendSelectable(lines.back(), Parts().listShow->GetItemGO(index)->Get<Selectable>());
    }
    // NearestInLine needs lines with at least one slot. Dropping the empty ones also links the
    // lines above and below them directly.
    std::erase_if(lines, [](const auto& line) { return line.empty(); });

    FocusPage page;
    Selectable* const close = Parts().btnClose.Get();
    for (size_t y = 0; y < lines.size(); ++y) {
        const std::vector<Selectable*>& line = lines[y];
        for (size_t x = 0; x < line.size(); ++x) {
            page.Add(line[x], {.up = y > 0 ? NearestInLine(lines[y - 1], *line[x]) : nullptr,
                               .down = y + 1 < lines.size() ? NearestInLine(lines[y + 1], *line[x]) : close,
                               .left = x > 0 ? line[x - 1] : nullptr,
                               .right = x + 1 < line.size() ? line[x + 1] : nullptr});
        }
    }
    // Up from the close button returns to the slot that had the focus last, or else to the first
    // one.
    page.Add(close, {.up = FirstUsable({lastSlot_.Get(), lines.empty() ? nullptr : lines.front().front()})});
    page.entry = close;
    return page;
}

// Before a reward's card opens, the focus goes on to the close button. Otherwise the next confirms would open the card again and again.
void UI_Win_GeneralRewardShow::OnConfirm(Selectable& focus) {
    Focus(Parts().btnClose.Get());
    // The base class still gets the slot that was confirmed, although the focus has already moved.
    HubWindow::OnConfirm(focus);
}

void UI_Win_GeneralRewardShow::OnFocused(Selectable& element) {
    // The close button isn't a slot, so focusing it leaves lastSlot_ as it was, and Page can lead
    // back there.
    if (!element.Get<ComGeneralRewardSlot>()) return;
    lastSlot_ = element;
    Parts().listShow->EnsureRectVisible(&element.GetRect());
}

}  // namespace tallivar
