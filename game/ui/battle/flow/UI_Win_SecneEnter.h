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
    std::vector<std::string> lineKeys;  // by scene id
};

// The title of a room. A timeline opens and closes it, and the room starts when it has closed.
class UI_Win_SecneEnter final : public RunWindow<UI_Win_SecneEnter, KeshSceneEnterParam, WindowHolds::Controls> {
public:
    // Runs once. It may be set before the window is opened.
    std::function<void()> onClosed;

    // On the square the hero can walk under it.
    bool NeedReceiver() const override { return CurrentRoomSceneId() != 0; }

private:
    void OnShowing(const UIParam& param) override;
    void OnClosed() override;
};

}  // namespace tallivar
