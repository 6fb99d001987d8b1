#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/battle/flow/RunWindow.h"

namespace tallivar {

class Label;

struct SceneEnterUIParam : IUIParam {
    std::function<void()> onClosed;
};

class KeshSceneEnterParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshSceneEnterParam>& f);

    Ref<Label> txtSceneName, txtLine;
    std::vector<std::string> lineKeys;  // text ids for `txtLine`, by the scene id of the room
};

// Shows the name of a room. A timeline opens and closes the window, and the room starts when it has closed.
class UI_Win_SecneEnter final : public RunWindow<UI_Win_SecneEnter, KeshSceneEnterParam, WindowHolds::Controls> {
public:
    // Called once, when the window has closed. May be set before the window is opened.
    std::function<void()> onClosed;

    // Whether the window takes the hero's controls. In the square it doesn't, so the hero can walk while the title is shown.
    bool NeedReceiver() const override { return CurrentRoomSceneId() != 0; }

private:
    void OnShowing(const UIParam& param) override;
    void OnClosed() override;
};

}  // namespace tallivar
