#pragma once

#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"

namespace tallivar {

// A page that pops up above the view, in a stack with other windows. The game reaches each through one line:
//
//     static auto Instance() { return Visitor::Logic()->Singleton<UI_Win_Ferry>("UI_Win_Ferry"); }
//     ...
//     Visitor::Window()->Open(UI_Win_Ferry::Instance());
class KeshWindow : public KeshScreen {
public:
    // Higher lies on top; among equals, the one opened last.
    virtual int SortOrder() const { return 100; }

    // The dark backdrop, which lies just below the topmost modal window
    virtual bool IsModal() const { return isModal; }
    virtual float ModalAlpha() const { return modalAlpha; }
    virtual bool CloseIfTouchOutside() const { return closeIfTouchOutside; }
    virtual void OnClickModalHandle();

    // Closing through the manager, with the motion
    virtual void CloseSelf();
    void OnBack() override;

    // Closing behind the manager's back: the window leaves the stack, but `onCloseUI` stays silent.
    void Close(bool useEffect);

    bool isModal = true;
    float modalAlpha = 0.6f;
    bool closeIfTouchOutside = false;
};

// The settings of a window, in its template. A window's own parameter class adds the parts that its code needs.
class KeshWindowParam : public Component {
public:
    static void Describe(Fields<KeshWindowParam>& f);

    bool isModal = true;
    float modalAlpha = 0.6f;
    // A click on the backdrop closes the window, once it has finished opening.
    bool modalControlExit = false;
};

// A window that takes its settings from the `Param` in its template, and from its own fields if there is none.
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
