/*
 * Runs the modal questions and error messages of the game through two reusable windows with a
 * common base. A static Show turns a table row or custom texts into a NoticeTipsUIParam, and Open
 * hands it to the window. OnShowing then fills the labels and stores the two actions, and a click
 * on a button ends in Answer, which runs one of them and closes the dialog. Keys and gamepad take
 * the same path, because the handlers of the first dialog only simulate clicks on its buttons.
 */
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/config/rows/NoticeTables.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/words/LocalizationLabel.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"

namespace tallivar {
namespace {

constexpr const char *noConnectionId = "10_53", *somethingFailedId = "10_54", *understoodId = "10_137";

// The literal texts stay empty here, so that Write falls back to the ids from the row.
NoticeTipsUIParam NoticeOfRow(const MessageVO& row) {
    NoticeTipsUIParam notice;
    notice.key1 = row.content;
    notice.key2 = row.content2;
    notice.needCancel = row.needShowCancelBtn;
    notice.confirmKey = row.confirmBtnText;
    notice.cancelKey = row.cancelBtnText;
    return notice;
}

// A network error has a text of its own, and other ids share the general one. The cancel button
// stays hidden, since needCancel is false by default.
NoticeTipsUIParam NoticeOfFailure(MessageType id) {
    NoticeTipsUIParam notice;
    notice.key1 = id == MessageType::NetworkError ? noConnectionId : somethingFailedId;
    notice.confirmKey = understoodId;
    return notice;
}

void Open(std::shared_ptr<NoticeDialog> dialog, NoticeTipsUIParam notice) {
    Visitor::Window()->Open(std::move(dialog), std::make_shared<AnimationMotion>(), std::make_shared<NoticeTipsUIParam>(std::move(notice)));
}

// For a literal text the label's key is cleared. Otherwise a change of language would restore the text of an earlier message.
void Write(LocalizationLabel& label, const std::string& id, const std::string& literal = {}) {
    label.SetKey(literal.empty() ? id : "");
    if (!literal.empty()) label.ChangeText(literal);
}

}  // namespace

void KeshNoticeTipsParam::Describe(Fields<KeshNoticeTipsParam>& f) {
    f.Base<KeshWindowParam>();
    f("go_TwoNotice", &KeshNoticeTipsParam::go_TwoNotice);
    f("local_TwoNotice1", &KeshNoticeTipsParam::local_TwoNotice1);
    f("local_TwoNotice2", &KeshNoticeTipsParam::local_TwoNotice2);
    f("go_OneNotice", &KeshNoticeTipsParam::go_OneNotice);
    f("local_OneNotice", &KeshNoticeTipsParam::local_OneNotice);
    f("button_Confirm", &KeshNoticeTipsParam::button_Confirm);
    f("button_Cancel", &KeshNoticeTipsParam::button_Cancel);
    f("local_Confirm", &KeshNoticeTipsParam::local_Confirm);
    f("local_Cancel", &KeshNoticeTipsParam::local_Cancel);
    f("confirmKey", &KeshNoticeTipsParam::confirmKey);
    f("confirmHint", &KeshNoticeTipsParam::confirmHint);
    f("cancelKey", &KeshNoticeTipsParam::cancelKey);
    f("backgroundImage", &KeshNoticeTipsParam::backgroundImage);
    f("leftButtonImage", &KeshNoticeTipsParam::leftButtonImage);
    f("rightButtonImage", &KeshNoticeTipsParam::rightButtonImage);
}
REGISTER(KeshNoticeTipsParam);

// Without the first test, a dialog that has no cancel button would count as marked whenever
// nothing is selected, because both pointers would be null.
bool KeshNoticeTipsParam::IsCancelMarked() const { return button_Cancel && SelectFormsManager::CurrentSelect() == button_Cancel.Get(); }

void KeshNoticeTipsParam::OnLate() {
    if (confirmHint) confirmHint->SetActive(!IsCancelMarked());
}

// ---- Common functions of both dialogs

void NoticeDialog::OnInitialize() {
    // The actions are read at the time of the click, so these two handlers serve every question
    // that the window shows later.
    WindowParam()->button_Confirm->clicked.Add(this, [this] { Answer(onConfirmAction); });
    WindowParam()->button_Cancel->clicked.Add(this, [this] { Answer(onCancelAction); });
}

void NoticeDialog::OnShowing(const UIParam& param) {
    // The window is reused, so the state of the last question has to go. If cancel were still
    // marked, confirm would press it in the new question.
    isAnswered_ = false;
    SelectFormsManager::ClearWithin(*Asset());
    const auto notice = ParamAs<NoticeTipsUIParam>(param);
    notice ? Fill(*notice) : FillWithNothing();
}

void NoticeDialog::Fill(const NoticeTipsUIParam& notice) {
    const KeshNoticeTipsParam& parts = *WindowParam();
    // A second paragraph in either form switches to the layout for two. With only key1 set,
    // go_OneNotice is shown and the labels of the other layout aren't written.
    const bool hasTwoParagraphs = !notice.key2.empty() || !notice.content2.empty();
    parts.go_OneNotice->SetActive(!hasTwoParagraphs);
    parts.go_TwoNotice->SetActive(hasTwoParagraphs);
    parts.button_Cancel->GetObject().SetActive(notice.needCancel);

    Write(hasTwoParagraphs ? *parts.local_TwoNotice1 : *parts.local_OneNotice, notice.key1, notice.content1);
    if (hasTwoParagraphs) Write(*parts.local_TwoNotice2, notice.key2, notice.content2);
    // A literal text wins over an id, and an id over the template's default. With confirmText
    // "Buy", neither key is used; with nothing given, the label shows parts.confirmKey.
    Write(*parts.local_Confirm, notice.confirmKey.empty() ? parts.confirmKey : notice.confirmKey, notice.confirmText);
    Write(*parts.local_Cancel, notice.cancelKey.empty() ? parts.cancelKey : notice.cancelKey, notice.cancelText);

    onConfirmAction = notice.confirmAction;
    onCancelAction = notice.cancelAction;
}

void NoticeDialog::FillWithNothing() {
    Fill({});
    // Fill has just shown the part for one paragraph, so it can only be hidden afterwards. What
    // remains is the confirm button, which has no action and just closes the dialog.
    WindowParam()->go_OneNotice->SetActive(false);
}

// Both actions are cleared before one is called, because the buttons can still be clicked while the dialog closes. A second click must not,
// for instance, buy something twice.
void NoticeDialog::Answer(std::function<void()> action) {
    // The parameter is a copy, so the chosen action survives the clearing of both members.
    onConfirmAction = onCancelAction = nullptr;
    // Set before the action runs, so that IsDone already holds for whatever the action does. The
    // dialog itself is still open until CloseSelf.
    isAnswered_ = true;
    if (action) Guarded("The answer to a notice", action);
    CloseSelf();
}

// ---- UI_Win_NoticeTips

std::shared_ptr<UI_Win_NoticeTips> UI_Win_NoticeTips::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_NoticeTips>("UI_Win_NoticeTips");
}
REGISTER_SCREEN(UI_Win_NoticeTips);

void UI_Win_NoticeTips::Show(MessageType id, std::function<void()> onClickConfirm, std::function<void()> onClickCancel) {
    const MessageVO* row = MessageCfg::Instance().GetData(id);
    // A floating tip only shows the first text of its row. A missing row isn't handled here but
    // falls through to NoticeOf, which makes a general error of it.
    if (row && row->showType != MessageShowType::Box) return UI_Win_MessageTip::Refuse(ToLocalizeStr(row->content));

    NoticeTipsUIParam notice = NoticeOf(id);
    notice.confirmAction = std::move(onClickConfirm);
    notice.cancelAction = std::move(onClickCancel);
    Show(std::move(notice));
}

void UI_Win_NoticeTips::Show(NoticeTipsUIParam notice) { Open(Instance(), std::move(notice)); }

NoticeTipsUIParam UI_Win_NoticeTips::NoticeOf(MessageType id) {
    const MessageVO* row = MessageCfg::Instance().GetData(id);
    return row ? NoticeOfRow(*row) : NoticeOfFailure(id);
}

void ShowRoadFailure() { UI_Win_NoticeTips::Show(MessageType::ServerError); }

bool UI_Win_NoticeTips::TryHandleConfirm() {
    // Before the window has its parts, the choice falls on the confirm button, and TryPress then
    // returns false.
    const bool isCancelMarked = WindowParam() && WindowParam()->IsCancelMarked();
    return TryPress(isCancelMarked ? &KeshNoticeTipsParam::button_Cancel : &KeshNoticeTipsParam::button_Confirm);
}

bool UI_Win_NoticeTips::TryHandleCancelAction() { return TryPress(&KeshNoticeTipsParam::button_Cancel); }

bool UI_Win_NoticeTips::TryHandleNavigation(Vec2 direction) {
    if (!IsOpen() || Visitor::Window()->WindowInCharge() != this) return false;
    // Up and down change nothing once a button is marked. If none is, they mark the confirm button
    // below, as does a move to the left while cancel can't be used.
    if (direction.x == 0 && SelectFormsManager::IsWithin(*Asset())) return true;
    Button* const cancel = WindowParam()->button_Cancel.Get();
    SelectFormsManager::SetCurrentSelect(direction.x < 0 && cancel->IsUsable() ? cancel : WindowParam()->button_Confirm.Get());
    return true;
}

bool UI_Win_NoticeTips::TryPress(Ref<Button> KeshNoticeTipsParam::*button) {
    // The result tells whether the dialog has taken the input, not whether a button was clicked.
    // False means that the dialog is closed or another window is in charge.
    if (!IsOpen() || Visitor::Window()->WindowInCharge() != this || !WindowParam()) return false;
    const Ref<Button> pressed = (*WindowParam()).*button;
    if (pressed && pressed->IsUsable()) SelectInputManager::BaseAction1(*pressed);
    return true;
}

// ---- UI_Win_NoticeTips1

std::shared_ptr<UI_Win_NoticeTips1> UI_Win_NoticeTips1::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_NoticeTips1>("UI_Win_NoticeTips1");
}
REGISTER_SCREEN(UI_Win_NoticeTips1);

void UI_Win_NoticeTips1::Show(MessageType id, std::function<void()> onClickConfirm, std::function<void()> onClickCancel) {
    const MessageVO* row = MessageCfg::Instance().GetData(id);
    // Thrown before the window is opened, so neither action is stored or called. The row's
    // showType isn't looked at: a row meant for a floating tip appears as a dialog here.
    if (!row) throw std::invalid_argument(Format("The message {0} has no row", static_cast<int>(id)));

    NoticeTipsUIParam notice = NoticeOfRow(*row);
    notice.confirmAction = std::move(onClickConfirm);
    notice.cancelAction = std::move(onClickCancel);
    Open(Instance(), std::move(notice));
}

void UI_Win_NoticeTips1::Fill(const NoticeTipsUIParam& notice) {
    // Works on a copy, because the notice is const. With the literal texts emptied, only key2
    // decides whether there are two paragraphs, while the actions and needCancel pass through
    // unchanged.
    NoticeTipsUIParam idsOnly = notice;
    idsOnly.content1 = idsOnly.content2 = idsOnly.confirmText = idsOnly.cancelText = "";
    NoticeDialog::Fill(idsOnly);
}

void ShowNotice(MessageType message) { UI_Win_NoticeTips::Show(message); }

}  // namespace tallivar
