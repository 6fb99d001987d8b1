#pragma once

#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"

namespace tallivar {

// A screen that opens above the view, in a stack with other windows. Each window is reached in this way:
//
//     static auto Instance() { return Visitor::Logic()->Singleton<UI_Win_Ferry>("UI_Win_Ferry"); }
//     ...
//     Visitor::Window()->Open(UI_Win_Ferry::Instance());
class KeshWindow : public KeshScreen {
public:
    // Windows with a higher order are drawn above the others. Among equal ones, the window that was opened last is on top.
    virtual int SortOrder() const { return 100; }

    // Whether there is a dark backdrop below the window, which is shown for the topmost modal one
    virtual bool IsModal() const { return isModal; }
    virtual float ModalAlpha() const { return modalAlpha; }
    virtual bool CloseIfTouchOutside() const { return closeIfTouchOutside; }
    virtual void OnClickModalHandle();
    // Whether the window is about to close, so that the one below is already in charge.
    virtual bool IsDone() const { return false; }

    // Closes the window through the manager, with its motion.
    virtual void CloseSelf();
    void OnBack() override;

    // Closes the window without the manager: it leaves the stack, but `onCloseUI` isn't raised. Its motion is only played if `useEffect` is
    // set.
    void Close(bool useEffect);

    bool isModal = true;
    float modalAlpha = 0.6f;
    bool closeIfTouchOutside = false;
};

// The settings of a window in its template. A window can derive its own class to add the parts that its code needs.
class KeshWindowParam : public Component {
public:
    static void Describe(Fields<KeshWindowParam>& f);

    bool isModal = true;
    float modalAlpha = 0.6f;
    // Whether a click on the backdrop closes the window after it has finished opening.
    bool modalControlExit = false;
};

// A window that uses the settings of the `Param` component in its template, or its own fields if there is none.
template <class Param = KeshWindowParam>
class KeshExtendWindow : public KeshWindow {
public:
    const Ref<Param>& WindowParam() const { return windowParam_; }

    bool IsModal() const override { return windowParam_ ? windowParam_->isModal : isModal; }
    float ModalAlpha() const override { return windowParam_ ? windowParam_->modalAlpha : modalAlpha; }
    bool CloseIfTouchOutside() const override { return windowParam_ ? windowParam_->modalControlExit && IsShowed() : closeIfTouchOutside; }

private:
    void BindParam() final { windowParam_ = GetComponent<Param>(); }

    Ref<Param> windowParam_;
};

}  // namespace tallivar
