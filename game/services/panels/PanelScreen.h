#pragma once

#include <any>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Routine.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

class Button;
class ScrollView;

using PanelArguments = std::vector<std::any>;

// A dialog of the login or the play-time rules, which aren't managed by the game's WindowManager. Opening and closing complete at once.
// Dialogs that weren't loaded by a `PanelControl`, such as message boxes, aren't managed at all.
class PanelScreen : public BaseObject {
public:
    static void Describe(Fields<PanelScreen>& f);

    // Open and close the dialog. If it is already open or closed, nothing happens
    void OpenScreen() { ShowScreen({}); }
    void ShowScreen(const PanelArguments& arguments);
    void CloseScreen();
    void BackScreen();

    bool IsOpened() const { return isOpened_; }
    bool IsShowed() const { return isShowed_; }
    bool IsClosed() const { return !isOpened_; }

    // Returns the object that is shown and hidden: `target`, or this component's own object if none is set.
    SceneObject& Target() const { return target ? *target : GetObject(); }

    Ref<SceneObject> target;
    bool donotCache = false;  // whether the dialog is destroyed after it has closed
    std::string screenName;

    // Raised when the dialog opens and closes, each after the function below with the same purpose
    Event<PanelScreen&> On_ShowingHandle, On_ShowedHandle, On_ClosingHandle, On_ClosedHandle;

protected:
    virtual void OnShowIng(const PanelArguments& arguments) {}
    virtual void OnShowed() {}
    virtual void OnClosing() {}
    virtual void OnClosed() {}
    virtual void OnBackScreenHandle() {}

    // Returns the argument with this index, or the default if it is missing or has another type.
    template <class T>
    static T ArgumentAt(const PanelArguments& arguments, std::size_t index, T otherwise = {}) {
        const T* given = index < arguments.size() ? std::any_cast<T>(&arguments[index]) : nullptr;
        return given ? *given : otherwise;
    }

private:
    bool isOpened_ = false, isShowed_ = false;
};

// A dialog that a `PanelControl` shows in a stack of windows. Its root covers the whole layer, and `child` is the visible panel. The back
// action closes it.
class PanelWindow : public PanelScreen {
public:
    static void Describe(Fields<PanelWindow>& f);

    int Depth() const { return GetObject().SiblingIndex(); }
    void SetDepth(int depth) { GetObject().SetSiblingIndex(depth); }
    void SetTopDepth() { GetObject().SetAsLastSibling(); }
    void SetBottomDepth() { SetDepth(0); }

    // Called when the backdrop is clicked while this is the current window.
    virtual void OnClickModalHandle() {}

    Ref<SceneObject> child;
    Ref<Button> closeBtn;
    bool modal = true;
    float modalAlpha = 0.3f;
    // A long text in the dialog, which the player scrolls with up and down. Null if there is none.
    Ref<ScrollView> scrollRect;

protected:
    void OnReadyAwake() override;
    void OnBackScreenHandle() override { CloseScreen(); }
    // Scrolls to the start of the text. This happens at the end of the frame, when a new text has been laid out.
    void ScrollToTop();

private:
    Routine ScrollToTopLater();
};

}  // namespace tallivar
