#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/input/BindingListener.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"

namespace tallivar {

// What the tide left on the quay: a window with one control of each kind. Apart from listening for a new key it has no input code, and
// can still be played by keys, pad, mouse or finger.
class UI_Win_LostProperty : public KeshWindow, public IUIInputControl {
public:
    static auto Instance() { return Visitor::Logic()->Singleton<UI_Win_LostProperty>("UI_Win_LostProperty"); }

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }

    // When it closes: what goes where, as a sentence.
    Event<std::string> onSettled;

private:
    void OnInitialize() override;
    void OnClosing() override;
    void Take(SceneObject& card);
    void ListenForKey();
    void ShowListening(bool listening);

    std::string taken_ = "Nothing";
    BindingListener listener_;
};

}  // namespace tallivar
