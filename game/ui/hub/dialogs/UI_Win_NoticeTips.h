// Asks the player a question, or shows a warning or an error:
//
//     UI_Win_NoticeTips::Show(MessageType::GameExit, [] { The<System>().Quit(); });
//
// The table of messages defines the text, and whether it is shown as a dialog or as a floating tip.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/config/enums/MessageType.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

class Button;
class LocalizationLabel;
class Picture;

// Texts for a dialog. Each can be given as an id or as a literal text, which has priority. A button without a text has the label from the
// template.
struct NoticeTipsUIParam : IUIParam {
    std::string key1, key2;
    std::string content1, content2;
    bool needCancel = false;
    std::string confirmKey, cancelKey;
    std::string confirmText, cancelText;
    std::function<void()> confirmAction, cancelAction;
};

class KeshNoticeTipsParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshNoticeTipsParam>& f);

    // Whether keys or a gamepad have marked the cancel button. Then confirm presses that one, so the other one names no key.
    bool IsCancelMarked() const;
    void OnLate() override;

    // The parts of the dialog for two paragraphs of text, and for one
    Ref<SceneObject> go_TwoNotice, go_OneNotice;
    Ref<LocalizationLabel> local_TwoNotice1, local_TwoNotice2, local_OneNotice;

    // The buttons, and the text ids of their default labels
    Ref<Button> button_Confirm, button_Cancel;
    Ref<LocalizationLabel> local_Confirm, local_Cancel;
    std::string confirmKey, cancelKey;
    Ref<SceneObject> confirmHint;  // names the key that confirms

    Ref<Picture> backgroundImage, leftButtonImage, rightButtonImage;
};

// A question with one or two answers, which pauses the game. The chosen answer's action is called once, and then the dialog closes. While
// the dialog is open, and also during the action, further questions are dropped together with their actions.
class NoticeDialog : public KeshExtendWindow<KeshNoticeTipsParam>, public IUIInputControl {
public:
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }
    // An answered question is done: what its action refuses or marks belongs to the window below.
    bool IsDone() const override { return isAnswered_; }

    // The actions of the current question
    std::function<void()> onConfirmAction, onCancelAction;

protected:
    virtual void Fill(const NoticeTipsUIParam& notice);

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosed() override { onConfirmAction = onCancelAction = nullptr; }
    void FillWithNothing();
    void Answer(std::function<void()> action);

    bool isAnswered_ = false;
};

// The dialog that is used in the whole game. With keys or a gamepad, confirm and cancel click its buttons.
class UI_Win_NoticeTips : public NoticeDialog, public UIInputPolicy {
public:
    static std::shared_ptr<UI_Win_NoticeTips> Instance();

    // Shows a message from the table. If this is a floating tip, the actions are never called. If the message isn't in the table, a general
    // error is shown.
    static void Show(MessageType id, std::function<void()> onClickConfirm = {}, std::function<void()> onClickCancel = {});
    // Shows a dialog with texts that aren't in the table of messages.
    static void Show(NoticeTipsUIParam notice);
    // Returns the dialog for a message from the table, so that its text can be completed, for instance with a price.
    static NoticeTipsUIParam NoticeOf(MessageType id);

    // Confirm and cancel. While no other window is on top, apart from floating tips, the dialog handles both actions, even if its button
    // can't be clicked
    bool TryHandleConfirm() override;
    bool TryHandleCancelAction() override;
    // Left and right mark an answer. Confirm gives the answer that is marked, so that nobody who has moved to the left agrees.
    bool TryHandleNavigation(Vec2 direction) override;
    bool AllowCancel() const override { return false; }

private:
    bool TryPress(Ref<Button> KeshNoticeTipsParam::*button);
};

// A second dialog that can be shown above the first one. It never shows tips, only accepts text ids, and has no shortcuts.
class UI_Win_NoticeTips1 : public NoticeDialog {
public:
    static std::shared_ptr<UI_Win_NoticeTips1> Instance();

    // Shows a message from the table. Throws an exception if the message isn't there.
    static void Show(MessageType id, std::function<void()> onClickConfirm = {}, std::function<void()> onClickCancel = {});

private:
    void Fill(const NoticeTipsUIParam& notice) override;
};

}  // namespace tallivar
