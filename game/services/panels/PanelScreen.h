#pragma once

#include <any>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/time/Routine.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

class Button;
class SceneObject;
class ScrollView;

using PanelArguments = std::vector<std::any>;

// A dialog of the login or the play-time rules. These don't belong to the game's window manager. Opening and closing happen inside the
// call. One that no `PanelControl` has loaded, such as a message box, isn't tracked.
class PanelScreen : public BaseObject {
public:
    static void Describe(Fields<PanelScreen>& f);

    // Showing an open one and closing a closed one do nothing
    void OpenScreen() { ShowScreen({}); }
    void ShowScreen(const PanelArguments& arguments);
    void CloseScreen();
    void BackScreen();

    bool IsOpened() const { return isOpened_; }
    bool IsShowed() const { return isShowed_; }
    bool IsClosed() const { return !isOpened_; }

    // What is shown and hidden.
    SceneObject& Target() const { return target ? *target : GetObject(); }

    Ref<SceneObject> target;
    bool donotCache = false;  // it is destroyed once it has closed
    std::string screenName;

    // Each is raised after its hook
    Event<PanelScreen&> On_ShowingHandle, On_ShowedHandle, On_ClosingHandle, On_ClosedHandle;

protected:
    virtual void OnShowIng(const PanelArguments& arguments) {}
    virtual void OnShowed() {}
    virtual void OnClosing() {}
    virtual void OnClosed() {}
    virtual void OnBackScreenHandle() {}

    // The argument at that place, or the default if there is none of that type.
    template <class T>
    static T ArgumentAt(const PanelArguments& arguments, std::size_t index, T otherwise = {}) {
        const T* given = index < arguments.size() ? std::any_cast<T>(&arguments[index]) : nullptr;
        return given ? *given : otherwise;
    }

private:
    bool isOpened_ = false, isShowed_ = false;
};

// A screen that is stacked with others. Its root covers the layer, and `child` is its panel. Going back closes it.
class PanelWindow : public PanelScreen {
public:
    static void Describe(Fields<PanelWindow>& f);

    int Depth() const { return GetObject().SiblingIndex(); }
    void SetDepth(int depth) { GetObject().SetSiblingIndex(depth); }
    void SetTopDepth() { GetObject().SetAsLastSibling(); }
    void SetBottomDepth() { SetDepth(0); }

    // The backdrop was clicked while this is the current window.
    virtual void OnClickModalHandle() {}

    Ref<SceneObject> child;
    Ref<Button> closeBtn;
    bool modal = true;
    float modalAlpha = 0.3f;
    // A text that up and down scroll, as long as it has further to go.
    Ref<ScrollView> scrollRect;

protected:
    void OnReadyAwake() override;
    void OnBackScreenHandle() override { CloseScreen(); }
    // At the end of the frame, when a new text has been laid out.
    void ScrollToTop();

private:
    Routine ScrollToTopLater();
};

}  // namespace tallivar
