// How the game asks, warns and refuses:
//
//     UI_Win_NoticeTips::Show(MessageType::GameExit, [] { The<System>().Quit(); });
//
// Whether that is a dialog or a floating tip, and what it says, stands in the table of messages.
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

// Each text comes as an id, or as it is; the latter wins. A button without either has the template's label.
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

    // Two paragraphs, or one
    Ref<SceneObject> go_TwoNotice, go_OneNotice;
    Ref<LocalizationLabel> local_TwoNotice1, local_TwoNotice2, local_OneNotice;

    // The buttons, and the ids of their usual labels
    Ref<Button> button_Confirm, button_Cancel;
    Ref<LocalizationLabel> local_Confirm, local_Cancel;
    std::string confirmKey, cancelKey;

    Ref<Picture> backgroundImage, leftButtonImage, rightButtonImage;
};

// A question with one or two answers, for which the game stands still. The answer's action runs once, and then the dialog closes.
// While it stands, also inside that action, a second one is dropped together with its actions.
class NoticeDialog : public KeshExtendWindow<KeshNoticeTipsParam>, public IUIInputControl {
public:
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }

    // Those of the current showing
    std::function<void()> onConfirmAction, onCancelAction;

protected:
    virtual void Fill(const NoticeTipsUIParam& notice);

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosed() override { onConfirmAction = onCancelAction = nullptr; }
    void FillWithNothing();
    void Answer(std::function<void()> action);
};

// The one that the whole game uses. Confirm and cancel of keys and pad press its buttons.
class UI_Win_NoticeTips : public NoticeDialog, public UIInputPolicy {
public:
    static std::shared_ptr<UI_Win_NoticeTips> Instance();

    // A message that is a tip never calls the actions. One without a row says that something has failed.
    static void Show(MessageType id, std::function<void()> onClickConfirm = {}, std::function<void()> onClickCancel = {});
    // For texts that aren't in the table.
    static void Show(NoticeTipsUIParam notice);

    // While no more than a tip lies above it, it takes both, even if the button can't be pressed
    bool TryHandleConfirm() override;
    bool TryHandleCancelAction() override;
    bool AllowCancel() const override { return false; }

private:
    bool TryPress(Ref<Button> KeshNoticeTipsParam::*button);
};

// Its twin, which can stand on top of it. It is always a dialog, knows texts by their ids only, and has no shortcuts.
class UI_Win_NoticeTips1 : public NoticeDialog {
public:
    static std::shared_ptr<UI_Win_NoticeTips1> Instance();

    // Throws for a message without a row.
    static void Show(MessageType id, std::function<void()> onClickConfirm = {}, std::function<void()> onClickCancel = {});

private:
    void Fill(const NoticeTipsUIParam& notice) override;
};

}  // namespace tallivar
