/*
 * Shows lines and choices in pooled boxes and finds a box again by the talk point it belongs to.
 * Opening a text at a point that still has a box reuses that box, even while it closes; otherwise
 * a hidden one is taken or a copy made. Closing only starts the closing animation, and the box can
 * go to another point once it is hidden. Whether a choice is open is worked out from the boxes,
 * and a change of the result switches the controls and raises the events. The free functions at
 * the end pass calls on to the current manager and do nothing without one.
 */
#include "game/story/talks/UITextShowManager.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/pools/PoolsManager.h"
#include "game/battle/Needs.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/common/SceneObjects.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/screens/UIInputControlManager.h"
#include "game/world/Needs.h"
#include "game/world/interaction/TalkPoint.h"
#include "game/world/interaction/reactions/SelectData.h"

namespace tallivar {

// The box is returned still hidden and isn't marked as taken. The caller must open it before
// asking for another, or it gets the same box again.
template <class Box>
Box& UITextShowManager::BoxPool<Box>::FreeBox(const Box& original) {
    PoolsManager::AddPool(*this);
    for (const Ref<Box>& box : boxes) {
        if (!box->IsShown()) return *box;
    }
    // The copy gets the same parent as the original, so it is laid out in the same space.
    return *boxes.emplace_back(Instance<Box>(original.GetObject(), original.GetObject().Parent()));
}

template <class Box>
void UITextShowManager::BoxPool<Box>::Release() {
    // Boxes on screen, including those that are closing, stay in the list, so they can still be
    // found, closed and reused.
    std::erase_if(boxes, [](const Ref<Box>& box) {
        if (box->IsShown()) return false;
        Destroy(box->GetObject());
        return true;
    });
}

void UITextShowManager::Describe(Fields<UITextShowManager>& f) {
    f.Base<EffectShowManagerBase>();
    f("talkPerfab", &UITextShowManager::talkPerfab);
    f("talkSelectPerfab", &UITextShowManager::talkSelectPerfab);
    f("selectBoxSpace", &UITextShowManager::selectBoxSpace);
    f("narrationForm", &UITextShowManager::narrationForm);
    f("blackNarrationForm", &UITextShowManager::blackNarrationForm);
    f("threeBlackNarrationForm", &UITextShowManager::threeBlackNarrationForm);
    f("titleForm", &UITextShowManager::titleForm);
}
REGISTER(UITextShowManager);

UITextShowManager* UITextShowManager::Current() {
    const TallivarEffectManager* effects = TallivarEffectManager::CurrentInstance();
    return effects ? effects->uiTextShow.As<UITextShowManager>().Get() : nullptr;
}

void UITextShowManager::Restart() {
    for (StoryBox* box : EffectLayer().AllInChildren<StoryBox>()) box->CloseAtOnce();
    // Gives the controls back now instead of at the next `OnLate`.
    NoteSelecting();
}

void UITextShowManager::CloseNarrationContext(StoryBox& box) {
    // `SetShowComplete` returns false while the text was still being typed. The first call
    // therefore completes the text and the next one closes the box.
    if (box.SetShowComplete()) box.CloseBox();
}

// ---- Lines

TalkShowBoxForm* UITextShowManager::GetActiveTalkBox(const TalkPoint& point) const {
    // A closing box still counts as shown, so a new line at the same point reverses the closing
    // instead of opening a second box.
    const auto found = std::ranges::find_if(talkBoxes_.boxes, [&](const auto& box) { return box->IsShown() && box->point == &point; });
    return found == talkBoxes_.boxes.end() ? nullptr : found->Get();
}

TalkShowBoxForm& UITextShowManager::OpenTalkBox(std::string_view text, TalkPoint& point, bool withCamera) {
    TalkShowBoxForm* const shown = GetActiveTalkBox(point);
    TalkShowBoxForm& box = shown ? *shown : talkBoxes_.FreeBox(*talkPerfab);
    box.point = point;
    // A pooled box may still have the name of its last speaker. The overload with a name sets the
    // new one after this.
    box.SetName({}, {});
    box.OpenBox(text);
    // False leaves the camera as it is; only closing the line switches it off.
    if (withCamera) point.SwitchVirtualCam(true);
    return box;
}

void UITextShowManager::OpenTalkBox(std::string_view speakerName, std::string_view text, TalkPoint& point, bool withCamera) {
    // Has to come before `namedPoint_` is replaced, or the previous named line could no longer be
    // found. If it is the same point, its box starts to close and is opened again below.
    CloseExitsTalkBox();
    namedPoint_ = point;
    OpenTalkBox(text, point, withCamera).SetName(speakerName, Colour::white);
}

void UITextShowManager::CloseTalkBox(TalkPoint* point) {
    TalkShowBoxForm* box = point ? GetActiveTalkBox(*point) : nullptr;
    // Without an open line the camera isn't touched, since a list of choices at this point may be
    // using it.
    if (!box) return;
    point->SwitchVirtualCam(false);
    box->CloseBox();
}

// ---- Choices

TalkSelectShowBoxForm* UITextShowManager::GetActiveSelectBox(int index, const TalkPoint& point) const {
    const auto found = std::ranges::find_if(
        selectBoxes_.boxes, [&](const auto& box) { return box->IsShown() && box->point == &point && box->selfIndex == index; });
    return found == selectBoxes_.boxes.end() ? nullptr : found->Get();
}

void UITextShowManager::CreateSelectList(std::span<const SelectData> entries, TalkPoint& point, bool withCamera) {
    for (int index = 0; index < std::ssize(entries); ++index) {
        TalkSelectShowBoxForm* const shown = GetActiveSelectBox(index, point);
        TalkSelectShowBoxForm& box = shown ? *shown : selectBoxes_.FreeBox(*talkSelectPerfab);
        box.point = point;
        box.selfIndex = index;
        // The boxes are stacked upwards: with a space of 130, the first three are lifted by 0, 130
        // and 260.
        box.lift = selectBoxSpace * static_cast<float>(index);
        box.OpenBox(entries[index].context);

        Event<>& clicked = box.Need<Button>().clicked;
        // A reused box still has the handler of its last list. Without this, one click would raise
        // the old entry as well.
        clicked.RemoveAllOf(this);
        clicked.Add(this, [this, entries, index, &box] {
            // After a choice all boxes of the list are closing, so a second click during the fade
            // does nothing. The point may also have been destroyed in the meantime.
            if (box.IsClosing() || !box.point) return;
            // The list is closed before the callback runs, so this loop can't close boxes that the
            // callback opens.
            for (int i = 0; i < std::ssize(entries); ++i) CloseSelectBox(i, *box.point);
            entries[index].callback.Raise();
        });
        if (withCamera) point.SwitchVirtualCam(true);
    }
    NoteSelecting();
}

void UITextShowManager::CloseSelectBox(int index, TalkPoint& point) {
    TalkSelectShowBoxForm* box = GetActiveSelectBox(index, point);
    if (!box) return;
    point.SwitchVirtualCam(false);
    box->CloseBox();
    // The box is already marked as closing here, so closing the last one returns the controls at
    // the start of its fade.
    NoteSelecting();
}

// Switches the controls between choices and the hero. Checks all boxes, so it doesn't matter how the last one was closed.
void UITextShowManager::NoteSelecting() {
    const bool isSelecting = std::ranges::any_of(selectBoxes_.boxes, [](const auto& box) { return box->IsShown() && !box->IsClosing(); });
    // `OnLate` calls this again and again, but the controls and events below are reached only when
    // the result has changed.
    if (std::exchange(isSelecting_, isSelecting) == isSelecting) return;
    if (auto* controls = UIInputControlManager::CurrentInstance()) isSelecting ? controls->OpenUI(*this) : controls->CloseUI(*this);
    (isSelecting ? onOpenSelect : onCloseSelect).Raise();
}

void UITextShowManager::HideBoxesNear(Vec3 place, float radius) const {
    const auto hide = [&](const auto& pool) {
        for (const auto& box : pool.boxes) {
            // The distance is measured from the talk point, not from the lifted box, and a point
            // exactly at the radius is included. The controls follow at the next `OnLate`, which
            // notices the hidden choices.
            if (box->IsShown() && box->point && glm::distance(box->point->UIPoint(), place) <= radius) box->CloseAtOnce();
        }
    };
    hide(talkBoxes_);
    hide(selectBoxes_);
}

// ---- Functions for other layers

void OpenTalkBoxForTips(ITalkPoint& point, const std::string& text, bool withCamera) {
    // The cast to a reference throws std::bad_cast if the point is of another type.
    if (UITextShowManager* show = UITextShowManager::Current()) show->OpenTalkBox(text, dynamic_cast<TalkPoint&>(point), withCamera);
}

void CloseTalkBox(ITalkPoint& point) {
    // The cast to a pointer gives null for another type of point, which `CloseTalkBox` ignores.
    if (UITextShowManager* show = UITextShowManager::Current()) show->CloseTalkBox(dynamic_cast<TalkPoint*>(&point));
}

void CreateSelectList(ITalkPoint& point, std::span<const SelectData> entries, bool withCamera) {
    if (UITextShowManager* show = UITextShowManager::Current())
        show->CreateSelectList(entries, dynamic_cast<TalkPoint&>(point), withCamera);
}

void HideTalkBoxesNear(Vec3 place, float radius) {
    if (UITextShowManager* show = UITextShowManager::Current()) show->HideBoxesNear(place, radius);
}

void CloseSelectBox(ITalkPoint& point, int index) {
    if (UITextShowManager* show = UITextShowManager::Current()) show->CloseSelectBox(index, dynamic_cast<TalkPoint&>(point));
}

}  // namespace tallivar
